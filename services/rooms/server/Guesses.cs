using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>Counts who asks for tables by numbers that no table has: nobody finds a private one by trying them all. Any thread may call it.</summary>
sealed class Guesses(LimitWatch limits)
{
    const long Hour = 3600_000;

    /// <summary>A crowd that comes only to guess mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly ConcurrentDictionary<string, (long Since, int Count)> _wrong = new();

    /// <summary>Whether a user has guessed wrong too often to be told anything at present.</summary>
    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    public bool IsOver(string userId, long now) => Find(userId, now).Count >= limits.Now.WrongTablesPerHour;

    public void Note(string userId, long now)
    {
        if (_wrong.Count > MostKept)
            _wrong.Clear();
        var (since, count) = Find(userId, now);
        _wrong[userId] = (since, count + 1);
        if (IsOver(userId, now))
            limits.Note(nameof(ServerLimits.WrongTablesPerHour), userId);
    }

    (long Since, int Count) Find(string userId, long now) =>
        _wrong.TryGetValue(userId, out var wrong) && now < wrong.Since + Hour ? wrong : (now, 0);
}
