using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>How often each user has done something lately. Any thread may call it.</summary>
/// <param name="period">Milliseconds after which his count begins anew.</param>
sealed class RecentCounts(long period)
{
    public const long Minute = 60_000,
        Hour = 60 * Minute;

    /// <summary>A crowd that comes only to be counted mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly ConcurrentDictionary<string, (long Since, int Count)> _counts = new();

    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    public int Of(string userId, long now) => Find(userId, now).Count;

    /// <returns>How often by now.</returns>
    public int Add(string userId, long now, int times = 1)
    {
        if (_counts.Count > MostKept)
            _counts.Clear();
        return _counts
            .AddOrUpdate(userId, (now, times), (_, _) => Find(userId, now) is var (since, count) ? (since, Sum(count, times)) : default)
            .Count;
    }

    // Some things are counted in bytes.
    static int Sum(int count, int times) => (int)Math.Min((long)count + times, int.MaxValue);

    (long Since, int Count) Find(string userId, long now) =>
        _counts.TryGetValue(userId, out var count) && now < count.Since + period ? count : (now, 0);
}
