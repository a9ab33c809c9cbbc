using System.Collections.Concurrent;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Tells the backend who plays, as the room service noted it, and who won, as the referees find when they play a match's log again.</summary>
sealed class Matches(string server, RoomHost rooms, Action<string> log) : IMatches
{
    readonly ConcurrentBag<Referee> _referees = [];

    public string Server => server;

    public NotedMatch? Find(string playerId) => rooms.FindMatch(playerId)?.Match;

    public MatchResult? Judge(string id, string playerId) =>
        rooms.FindMatch(playerId) is { } found && found.Match.Id == id && Judge(found.Log) is { WinType: not null } result ? result : null;

    /// <summary>What became of a match whose room is gone.</summary>
    public MatchResult Judge(MatchLog played)
    {
        if (!_referees.TryTake(out var referee))
            referee = new Referee();
        try
        {
            var verdict = referee.Judge(played);
            if (verdict.Fault != null)
                log($"The match in {played.Room} can't be judged: {verdict.Fault}");
            return new MatchResult(
                verdict.WinType == WinType.None ? null : verdict.WinType.ToString(),
                [.. verdict.Players.Select(player => Describe(player))]
            );
        }
        finally
        {
            _referees.Add(referee);
        }
    }

    static MatchPlayer Describe(JudgedPlayer player) =>
        new(
            player.UserId,
            player.Result.PlayerSlot ?? "",
            player.Result.WinType != WinType.None,
            player.Result.Disconnected,
            player.HasLeft,
            player.Result.Wealth,
            player.Result.HotelsBuilt,
            player.Boosters.ToDictionary(pair => pair.Key.ToString(), pair => pair.Value)
        );
}
