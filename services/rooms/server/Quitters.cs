using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>Remembers for a while who went as a match was about to begin with him, and how often. Any thread may call it.</summary>
sealed class Quitters
{
    /// <summary>Milliseconds.</summary>
    const long Memory = 10 * 60_000;

    /// <summary>A crowd that comes only to go mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly ConcurrentDictionary<string, (long Until, int Times)> _users = new();

    /// <param name="now">As in <see cref="RoomClock.Now"/>.</param>
    public int Count(string userId, long now) => _users.TryGetValue(userId, out var user) && now < user.Until ? user.Times : 0;

    public void Note(string userId, long now)
    {
        if (_users.Count > MostKept)
            _users.Clear();
        _users[userId] = (now + Memory, Count(userId, now) + 1);
    }
}
