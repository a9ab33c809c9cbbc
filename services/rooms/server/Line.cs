using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>What the service remembers of those who play with others, wherever they sit. Any thread may call it.</summary>
sealed class Line
{
    /// <summary>A crowd that comes only to be remembered mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly ConcurrentDictionary<string, (int Times, long Last)> _letDowns = new();
    readonly RecentCounts _waited = new(5 * RecentCounts.Minute);

    /// <summary>He has broken off a count, or a match that had hardly begun.</summary>
    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    public void NoteLetDown(string userId, long now)
    {
        if (_letDowns.Count > MostKept)
            _letDowns.Clear();
        _letDowns.AddOrUpdate(userId, (1, now), (_, before) => (now < before.Last + Times.ToForget ? before.Times + 1 : 1, now));
    }

    public bool HasLetDown(string userId, long now) => _letDowns.TryGetValue(userId, out var known) && now < known.Last + Times.ToForget;

    /// <summary>From when on somebody is seated with others.</summary>
    public long FindTurn(string userId) => _letDowns.TryGetValue(userId, out var known) ? known.Last + (known.Times - 1) * Times.Pause : 0;

    /// <summary>He has waited for so long, and got no match that deserves the name: next time he doesn't begin anew.</summary>
    public void NoteWaiting(string userId, long milliseconds, long now) => _waited.Add(userId, now, (int)milliseconds);

    /// <summary>Since when he waits who sits down just now.</summary>
    public long FindBeginning(string userId, long now) => now - _waited.Of(userId, now);
}
