using Mercavia.Services;

namespace Mercavia.Tests;

/// <summary>What a backend knows of matches whose rooms are beside it.</summary>
public sealed class RoomMatches(InMemoryRooms rooms) : IMatches
{
    public NotedMatch? Find(string playerId) => rooms.FindMatch(playerId)?.Match;

    public MatchResult? Judge(string id, string playerId) => null;

    public string? Version { get; set; }
}
