using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>Knows the rooms whose lobbies have closed, by those who play there and by their matches.</summary>
sealed class MatchRegister(RoomCounsel counsel)
{
    readonly ConcurrentDictionary<string, Room> _rooms = new(),
        _byMatch = new();

    /// <summary>Bytes that the logs of rooms have taken from somebody.</summary>
    public RecentCounts Logged { get; } = new(10 * RecentCounts.Minute);

    /// <summary>Who has come a moment too late has no seat: he neither pays nor leads.</summary>
    public IReadOnlyList<string> FindPlayers(MatchLog lobby, IEnumerable<string> members) =>
        [.. counsel.FindPlayers?.Invoke(lobby) is { Count: > 0 } seated ? members.Intersect(seated) : members];

    /// <inheritdoc cref="RoomCounsel.CountDecisions"/>
    public Func<MatchLog, Task<int?>>? CountDecisions => counsel.CountDecisions;

    /// <inheritdoc cref="RoomCounsel.Begin"/>
    public Task<IReadOnlyList<string>?> Begin(NotedMatch match) =>
        counsel.Begin?.Invoke(match) ?? Task.FromResult<IReadOnlyList<string>?>([]);

    /// <param name="players">Who plays nowhere else since.</param>
    public void Add(Room room, string match, IEnumerable<string> players)
    {
        _byMatch[match] = room;
        foreach (var player in players)
            _rooms[player] = room;
    }

    /// <summary>They have paid for another match. Whatever they have begun since, nobody waits for them in those before.</summary>
    public void GiveUp(IReadOnlyList<string> players)
    {
        foreach (var (_, room) in _byMatch)
        foreach (string player in players)
            if (room.Match is { Noted.HasPrice: true } match && match.Noted.Players.Contains(player))
                match.GiveUp(player);
    }

    public void Remove(Room room, NotedMatch match)
    {
        _byMatch.TryRemove(match.Id, out _);
        foreach (var player in match.Players)
            _rooms.TryRemove(KeyValuePair.Create(player, room));
    }

    /// <summary>The last one whose match the user played in; null when it's gone.</summary>
    public Room? Find(string userId) => _rooms.GetValueOrDefault(userId);

    /// <summary>Null when it's gone. Who played there may have gone on to another.</summary>
    public Room? FindByMatch(string id) => _byMatch.GetValueOrDefault(id);
}
