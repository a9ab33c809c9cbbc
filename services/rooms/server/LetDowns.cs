using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>
/// Who has lately let whom down: he broke off their count, or left their match when it had hardly begun. For a while those two don't meet. Nobody else's
/// tables depend on it, so no third one can make use of it. Any thread may call it.
/// </summary>
sealed class LetDowns
{
    /// <summary>
    /// Milliseconds, after the first time. After the second it's four times as long, and from the third on nine times, whomever he has let down: else he could
    /// keep two people busy by turns. So both are free at last, and meet.
    /// </summary>
    const int Pause = 15_000,
        MostTimes = 3;

    /// <summary>Milliseconds in which somebody goes because another one does.</summary>
    const int TimeToFollow = 20_000;

    /// <summary>A crowd that comes only to be remembered mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly RecentCounts _times = new(10 * RecentCounts.Minute),
        _excused = new(10 * RecentCounts.Minute);
    readonly ConcurrentDictionary<(string User, string By), long> _last = new();

    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    /// <param name="isExcused">His line broke, or others had gone before him. That may happen to anybody once.</param>
    /// <param name="hasPaid">So have they: they have lost more time by him than when he breaks off a count.</param>
    public void Add(string by, IReadOnlyCollection<string> users, long now, bool isExcused = false, bool hasPaid = false)
    {
        if (users.Count == 0 || isExcused && _excused.Add(by, now) == 1)
            return;
        _times.Add(by, now, hasPaid ? 2 : 1);
        if (_last.Count > MostKept)
            _last.Clear();
        foreach (string user in users)
            _last[(user, by)] = now;
    }

    /// <summary>Since then he has been in a match that came to nothing, and could meet nobody else: it's as if no time had passed.</summary>
    public void Prolong(string user, long since, long now)
    {
        foreach (var (pair, at) in _last)
            if (pair.User == user)
                _last[pair] = at + now - Math.Max(at, since);
    }

    /// <summary>He has had enough of it like those who have gone just before him.</summary>
    public void Forgive(string user, IEnumerable<string> others, long now)
    {
        foreach (string by in others)
            if (_last.TryGetValue((user, by), out long at) && now < at + TimeToFollow)
                _last.TryRemove((user, by), out _);
    }

    /// <summary>One of them has let the other down: they don't meet, whoever comes to whom.</summary>
    public bool AreApart(string user, string other, long now) => Avoids(user, other, now) || Avoids(other, user, now);

    bool Avoids(string user, string by, long now) =>
        _last.TryGetValue((user, by), out long at)
        && Math.Min(_times.Of(by, now), MostTimes) is var times
        && now < at + times * times * Pause;
}
