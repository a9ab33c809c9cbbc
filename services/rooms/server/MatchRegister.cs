using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>Knows the rooms whose lobbies have closed, by those who play there.</summary>
/// <param name="findPlayers">Tells from a lobby's log which users have seats; null when it can't. Without it every member has one.</param>
/// <param name="begin">
/// Takes the stakes of a match, all or none, and tells who hasn't set his aside; null while nobody can tell. Without it everybody has.
/// </param>
/// <param name="countDecisions">Tells from a match's log how many decisions it has taken; null when it can't. Without it players may send any.</param>
sealed class MatchRegister(
    Func<MatchLog, IReadOnlyCollection<string>?>? findPlayers,
    Func<NotedMatch, Task<IReadOnlyList<string>?>>? begin,
    Func<MatchLog, int?>? countDecisions
)
{
    readonly ConcurrentDictionary<string, ServerRoom> _rooms = new();

    /// <summary>Who has come a moment too late has no seat: he neither pays nor leads.</summary>
    public IReadOnlyList<string> FindPlayers(MatchLog lobby, IEnumerable<string> members) =>
        [.. findPlayers?.Invoke(lobby) is { Count: > 0 } seated ? members.Intersect(seated) : members];

    public Func<MatchLog, int?>? CountDecisions => countDecisions;

    public Task<IReadOnlyList<string>?> Begin(NotedMatch match) => begin?.Invoke(match) ?? Task.FromResult<IReadOnlyList<string>?>([]);

    /// <param name="players">Who plays nowhere else since.</param>
    public void Add(ServerRoom room, IEnumerable<string> players)
    {
        foreach (var player in players)
            _rooms[player] = room;
    }

    public void Remove(ServerRoom room)
    {
        foreach (var player in room.Match!.Players)
            _rooms.TryRemove(KeyValuePair.Create(player, room));
    }

    /// <summary>The last one whose match the user played in; null when it's gone.</summary>
    public ServerRoom? Find(string userId) => _rooms.GetValueOrDefault(userId);
}
