using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>Counts something for each user. Any thread may call it.</summary>
sealed class Tally
{
    readonly ConcurrentDictionary<string, int> _counts = new();

    public bool Has(string userId) => _counts.ContainsKey(userId);

    /// <returns>How many there are now.</returns>
    public int Add(string userId, int change)
    {
        var count = _counts.AddOrUpdate(userId, change, (_, count) => count + change);
        if (count == 0)
            _counts.TryRemove(KeyValuePair.Create(userId, 0));
        return count;
    }
}
