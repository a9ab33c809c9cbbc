namespace Mercavia.Services;

/// <summary>What a player has achieved in all his matches.</summary>
/// <param name="TimeWins">Those in which he was the richest when time was over.</param>
sealed record MatchTally(int Games = 0, int Wins = 0, int Hotels = 0, string LastResult = "", int Turns = 0, int TimeWins = 0)
{
    /// <summary>Everybody's wins. They stand on his card.</summary>
    public const string Statistic = "winCount";

    const string Key = "MatchTally";

    /// <summary>Wins by the game's word for how they came about.</summary>
    public IReadOnlyDictionary<string, int> WinsByType { get; init; } = new Dictionary<string, int>();

    public static MatchTally Of(BackendCall call, string player) => call.Data.ReadState<MatchTally>(player, Key) ?? new();

    [AfterMatch]
    static void Add(BackendCall call, PlayedMatch match)
    {
        if (match.Result.WinType is not { } type)
            return;
        var (tally, player) = (Of(call, match.Id), match.Player);
        var wins = tally.WinsByType;
        if (player.IsWinner)
        {
            wins = new Dictionary<string, int>(wins) { [type] = wins.GetValueOrDefault(type) + 1 };
            call.Statistics.Add(match.Id, Statistic, 1);
        }
        call.Data.WriteState(
            match.Id,
            Key,
            new MatchTally(
                tally.Games + 1,
                tally.Wins + (player.IsWinner ? 1 : 0),
                tally.Hotels + player.Hotels,
                player.IsWinner ? "victory" : "defeat",
                tally.Turns + (player.HasPlayed ? match.Result.Turns : 0),
                tally.TimeWins + (player.IsWinner && match.Result.IsTimeOver ? 1 : 0)
            )
            {
                WinsByType = wins,
            }
        );
    }
}
