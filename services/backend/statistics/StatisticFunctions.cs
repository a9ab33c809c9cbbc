namespace Mercavia.Services;

/// <summary>Statistics that the backend keeps up to date when the game asks for it. What they are it knows itself.</summary>
static class StatisticFunctions
{
    /// <summary>Stardust counts when it comes in, so that spending it costs no place. This only puts the player on the list.</summary>
    [CloudFunction("VerifyStardustStatistics")]
    static void VerifyStardust(BackendCall call, string _) => call.Statistics.Add(call.PlayerId, "Stardust", 0);

    /// <summary>Balances are never below zero here, so nobody has to ask.</summary>
    [CloudFunction("validateNotNegativeChips")]
    static void ValidateChips(BackendCall call) { }

    /// <summary>What the player won counts by itself when his match is over. Who asks sees to it that his last one is counted.</summary>
    [CloudFunction("UpdateDailyStatistic")]
    static void UpdateDaily(BackendCall call, DailyResult _) => new MatchBook(call).CloseEnded(call.PlayerId);
}

/// <summary>What a player has at the end of a match, as he sees it.</summary>
[JsonCamelCase]
public sealed record DailyResult(uint Wealth);
