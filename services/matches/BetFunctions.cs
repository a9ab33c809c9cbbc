using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>The stake that a player sets aside while he looks for a match. It leaves his balance only when the match starts.</summary>
static class BetFunctions
{
    const string Key = "Bet";

    [CloudFunction("readyToStartV3")]
    static Confirmation ReadyToStart(BackendCall call, Confirmation search)
    {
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
    static Confirmation? CancelReadyToStart(BackendCall call)
    {
        var confirmation = call.Data.ReadState<Confirmation>(call.PlayerId, Key);
        call.Data.WriteState(call.PlayerId, Key, null);
        return confirmation;
    }

    /// <summary>The stake that a player has set aside, for the match that begins. It's no longer set aside then.</summary>
    public static Bet? Take(BackendCall call, string player)
    {
        var bet = call.Data.ReadState<Confirmation>(player, Key)?.Bet;
        call.Data.WriteState(player, Key, null);
        return bet;
    }

    sealed record Confirmation(
        [property: JsonPropertyName("gameSettings")] JsonElement? GameSettings = null,
        [property: JsonPropertyName("bet")] Bet? Bet = null
    );

    public sealed record Bet(
        [property: JsonPropertyName("currency")] string Currency,
        [property: JsonPropertyName("amount")] long Amount,
        [property: JsonPropertyName("available")] bool Available = false
    );
}
