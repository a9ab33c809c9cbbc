using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Tells the backend who plays, as the room service noted it, and who won, as the referees find when they play a match's log again.</summary>
sealed class Matches(Func<RoomHost> rooms, Referees referees) : IMatches
{
    public NotedMatch? Find(string playerId) => rooms().FindNoted(playerId);

    public string Version => MatchVersion.Current;

    public MatchResult? Judge(string id, string playerId)
    {
        if (rooms().FindMatch(playerId, id) is not { } found || referees.Follow(found.Match, found.Log, playerId) is not { } result)
            return null;
        if (result is { WinType: null, IsEndless: false })
            return result with { GoesOn = true };
        rooms().EndMatch(id);
        return result;
    }
}
