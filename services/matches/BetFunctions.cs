namespace Mercavia.Services;

/// <summary>The stake that a player sets aside while he looks for a match. It leaves his balance only when the match starts.</summary>
static class BetFunctions
{
    const string Key = "Bet";

    [CloudFunction("readyToStartV3")]
    static GameInfo ReadyToStart(BackendCall call, GameInfo search)
    {
        search.GameSettings?.Check();
        if (search.GameSettings is { ModeTournament: true, ModeLeague: false })
            search = search with { Bet = Tournaments.FindPrice(call) };
        if (search.Bet is not { Currency: { } currency, Amount: > 0 } bet)
            throw new FunctionException("There is no bet to set aside");
        if (call.Inventory.Balances(call.PlayerId).GetValueOrDefault(currency) < bet.Amount)
            throw new FunctionException("The bet is higher than the balance");
        var confirmation = search with { Bet = bet with { Available = true } };
        call.Data.WriteState(call.PlayerId, Key, confirmation);
        return confirmation;
    }

    /// <summary>Also runs when nothing is set aside: the game asks at every start whether a bet was left over.</summary>
    [CloudFunction("cancelReadyToStartV2")]
    static GameInfo? CancelReadyToStart(BackendCall call)
    {
        var confirmation = call.Data.ReadState<GameInfo>(call.PlayerId, Key);
        Forget(call, call.PlayerId);
        return confirmation;
    }

    /// <summary>Sets a stake aside for a player of the server's own.</summary>
    public static void SetAside(BackendCall call, string player, int chips) =>
        call.Data.WriteState(player, Key, new GameInfo(Bet: new Bet(Currencies.Chips, chips, true)));

    /// <summary>The stake that a player has set aside; null for none.</summary>
    public static Bet? Find(BackendCall call, string player) => call.Data.ReadState<GameInfo>(player, Key)?.Bet;

    /// <summary>It's set aside no more.</summary>
    public static void Forget(BackendCall call, string player) => call.Data.WriteState(player, Key, null);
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

/// <param name="Available">It's set aside.</param>
[JsonCamelCase]
public sealed record Bet(string Currency, long Amount, bool Available = false);
