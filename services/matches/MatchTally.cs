namespace Mercavia.Services;

/// <summary>What a player has achieved in all his matches.</summary>
sealed record MatchTally(int Games = 0, int Wins = 0, int Hotels = 0, string LastResult = "")
{
    const string Key = "MatchTally";

    /// <summary>Wins by the game's word for how they came about.</summary>
    public IReadOnlyDictionary<string, int> WinsByType { get; init; } = new Dictionary<string, int>();

    public static MatchTally Of(BackendCall call, string player) => call.Data.ReadState<MatchTally>(player, Key) ?? new();

    /// <summary>Adds a match that has ended to what everybody in it has achieved.</summary>
    public static void Add(BackendCall call, MatchResult result)
    {
        if (result.WinType is not { } type)
            return;
        foreach (var player in result.Players)
        {
            // Who deleted his account meanwhile has nothing to add to.
            if (player.PlayerId is not { } id || call.Accounts.Profile(id) == null)
                continue;
            var tally = Of(call, id);
            var wins = tally.WinsByType;
            if (player.IsWinner)
            {
                wins = new Dictionary<string, int>(wins) { [type] = wins.GetValueOrDefault(type) + 1 };
                call.Statistics.Add(id, "winCount", 1);
            }
            call.Data.WriteState(
                id,
                Key,
                new MatchTally(
                    tally.Games + 1,
                    tally.Wins + (player.IsWinner ? 1 : 0),
                    tally.Hotels + player.Hotels,
                    player.IsWinner ? "victory" : "defeat"
                )
                {
                    WinsByType = wins,
                }
            );
        }
    }
}
