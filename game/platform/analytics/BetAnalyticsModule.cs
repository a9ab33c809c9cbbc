/*
 * Reports the stake of a tournament match when it is confirmed and when it is returned. The module
 * drops calls without a tournament id and wraps the others in one of two records. Both share the
 * data built in TournamentBetEvent and differ only in their event name.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>What tournaments cost.</summary>
public interface IBetAnalyticsModule
{
    /// <param name="tournamentId">Null for a match that belongs to none, of which nothing is told.</param>
    void OnBetConfirmed(Bet bet, string? tournamentId);

    /// <inheritdoc cref="OnBetConfirmed"/>
    void OnBetReturned(Bet bet, string? tournamentId);
}

public sealed class BetAnalyticsModule(IAnalyticsModule sender) : IBetAnalyticsModule
{
    public void OnBetConfirmed(Bet bet, string? tournamentId)
    {
        if (tournamentId != null)
            sender.SendEvent(new TournamentConfirmBetEvent(tournamentId, bet));
    }

    public void OnBetReturned(Bet bet, string? tournamentId)
    {
        if (tournamentId != null)
            sender.SendEvent(new TournamentReturnBetEvent(tournamentId, bet));
    }
}

public abstract record TournamentBetEvent(string TournamentId, Bet Bet) : IAnalyticsEventData
{
    protected abstract string EventName { get; }

    /// <summary>
    /// The price is left out when it is zero or in chips. 50 gold give TournamentId and
    /// GameCurrencyPrice 50, 500 chips give TournamentId alone, and any currency other than these
    /// two goes under TicketsPrice.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection()
    {
        var data = new Dictionary<string, object> { ["TournamentId"] = TournamentId };
        if (Bet.Amount > 0 && Bet.Currency != VirtualCurrency.Chips.ID)
            data[Bet.Currency == VirtualCurrency.Gold.ID ? "GameCurrencyPrice" : "TicketsPrice"] = Bet.Amount;
        return data;
    }

    public string GetEventName() => EventName;
}

/// <summary>
/// TournamentId and Bet reuse the properties inherited from the base record, which fills the data
/// from them.
/// </summary>
public sealed record TournamentConfirmBetEvent(string TournamentId, Bet Bet) : TournamentBetEvent(TournamentId, Bet)
{
    const string EventId = "ScreenLevel:Tournament:PlayerProperties:Start";

    protected override string EventName => EventId;
}

public sealed record TournamentReturnBetEvent(string TournamentId, Bet Bet) : TournamentBetEvent(TournamentId, Bet)
{
    const string EventId = "ScreenLevel:Tournament:PlayerProperties:Return";

    protected override string EventName => EventId;
}
