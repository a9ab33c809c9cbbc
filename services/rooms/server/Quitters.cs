using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>Remembers for a while who went as a match was about to begin with him: others aren't led to him first. Any thread may call it.</summary>
sealed class Quitters
{
    /// <summary>Milliseconds.</summary>
    const long Memory = 10 * 60_000;

    /// <summary>A crowd that comes only to go mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly ConcurrentDictionary<string, long> _until = new();

    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    public bool Has(string userId, long now) => _until.TryGetValue(userId, out long until) && now < until;

    public void Note(string userId, long now)
    {
        if (_until.Count > MostKept)
            _until.Clear();
        _until[userId] = now + Memory;
    }
}
