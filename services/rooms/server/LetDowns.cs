using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>
/// Who has lately let whom down: he broke off their count, or left their match when it had hardly begun. For a while those two don't meet. Nobody else's
/// tables depend on it, so no third one can make use of it. Any thread may call it.
/// </summary>
sealed class LetDowns
{
    /// <summary>How much it weighs that somebody's line broke, that he went by his own word, and that he left what others had paid for.</summary>
    public const int Cut = 1,
        Quit = 2,
        Flight = 3;

    /// <summary>
    /// Milliseconds, when he has thought better of it once, or more often. The second is longer than three others need to keep one of two people busy, and then
    /// the other one: after that both are free, and meet.
    /// </summary>
    const int FirstPause = 30_000,
        Pause = 60_000;

    /// <summary>A crowd that comes only to be remembered mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly RecentCounts _weights = new(10 * RecentCounts.Minute);
    readonly ConcurrentDictionary<(string User, string By), long> _last = new();

    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    public void Add(string by, IReadOnlyCollection<string> users, int weight, long now)
    {
        if (users.Count == 0)
            return;
        _weights.Add(by, now, weight);
        if (_last.Count > MostKept)
            _last.Clear();
        foreach (string user in users)
            _last[(user, by)] = now;
    }

    /// <summary>He has waited for them until now: only now he may meet others.</summary>
    public void Renew(string user, IEnumerable<string> others, long now)
    {
        foreach (string by in others)
            if (_last.ContainsKey((user, by)))
                _last[(user, by)] = now;
    }

    /// <summary>The user would rather wait for others. A line may break once.</summary>
    public bool Avoids(string user, string by, long now) =>
        _last.TryGetValue((user, by), out long at)
        && _weights.Of(by, now) is var weight and >= Quit
        && now < at + (weight > Quit ? Pause : FirstPause);
}
