namespace Mercavia.Services;

/// <summary>What a game says before it looks for a match, and when it gives that up. The stake stays in the purse until the match begins.</summary>
static class BetFunctions
{
    /// <summary>Tells what a match costs, unless the player can't pay it now.</summary>
    [CloudFunction("readyToStartV3")]
    static GameInfo ReadyToStart(BackendCall call, GameInfo search)
    {
        search.GameSettings?.Check();
        if (search.GameSettings is { ModeTournament: true, ModeLeague: false })
            search = search with { Bet = Tournaments.FindPrice(call) };
        if (search.Bet is not { Currency: { } currency, Amount: > 0 } bet)
            throw new FunctionException("There is no bet");
        if (call.Inventory.Balances(call.PlayerId).GetValueOrDefault(currency) < bet.Amount)
            throw new FunctionException("The bet is higher than the balance");
        // What his last match has brought counts, whether or not he has waited for its result.
        new MatchBook(call).CloseEnded(call.PlayerId);
        var mode = search.GameSettings;
        bool isForHonour =
            currency == Currencies.Chips
            && ResidentWinnings.IsForHonour(call, call.PlayerId, bet.Amount, mode?.ModeTwoWithTwo == true, mode?.ModeLeague == true);
        return search with { Bet = bet with { Available = true, IsForHonour = isForHonour } };
    }

    /// <summary>Nothing has to come back. Games say it all the same, also at every start.</summary>
    [CloudFunction("cancelReadyToStartV2")]
    static void CancelReadyToStart(BackendCall _) { }
}

/// <summary>How a match is played, and for what.</summary>
[JsonCamelCase]
public sealed record GameInfo(GameSettings? GameSettings = null, Bet? Bet = null);

/// <summary>The kind of a match.</summary>
/// <param name="ModeWithGadgets">While a match is looked for, whether there are any; later which, by the game's word.</param>
public sealed record GameSettings(
    string? TimeMode = null,
    bool ModeTwoWithTwo = false,
    object? ModeWithGadgets = null,
    bool ModeTournament = false,
    bool ModeLeague = false
)
{
    /// <summary>In characters, as JSON.</summary>
    const int Longest = 2000;

    /// <summary>It stands in profiles, and others' matches wait until it's read.</summary>
    /// <exception cref="FunctionException">A client has written more than any match has to say.</exception>
    internal void Check()
    {
        if (BackendJson.Write(this).Length > Longest)
            throw new FunctionException("The mode is too long");
    }
}

/// <param name="Available">The player can pay it.</param>
/// <param name="IsForHonour">No chips pass between him and residents, if they come.</param>
[JsonCamelCase]
public sealed record Bet(string Currency, long Amount, bool Available = false, bool IsForHonour = false);
