/*
 * Lets the player exchange things for turns of a wheel, in a common exchange window. The base
 * class here takes price, limit and state from a roulette manager, while the two windows derived
 * from it name that manager, the things accepted, the ticket gained and the backend functions.
 * ShowGoods and the manager's DataUpdated both lead to UpdateViewExchangeState, which reads the
 * manager afresh each time.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Gives turns of a wheel for things.</summary>
public abstract class UIRouletteTicketsExchangerController(IContext context) : UIExchangeWindowController(context)
{
    protected abstract IFortuneRouletteManager RouletteManager { get; }

    /// <summary>
    /// A price of 0 or less from the manager counts as 1.
    /// </summary>
    protected override int ExchangePrice => Math.Max(1, RouletteManager.TicketPrice);

    /// <summary>
    /// The larger of the two ticket counts is taken off, not their sum. With MaxSpins 10,
    /// ExchangedTickets 4 and SpinTickets 6 there is room for 4 more; with SpinTickets 12 the
    /// result stays at 0 instead of -2.
    /// </summary>
    protected override int MaxItemsReceived =>
        Math.Max(0, RouletteManager.MaxSpins - Math.Max(RouletteManager.ExchangedTickets, RouletteManager.SpinTickets));

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // The base goes first, for the next line already uses View.
        base.Initialize(binder, args);
        View.LeaveOutOffer();
        // Each opening subscribes, so closing has to undo it: otherwise updates would still reach
        // a closed window, and every further opening would add another call.
        RouletteManager.DataUpdated += UpdateViewExchangeState;
        AtClose(() => RouletteManager.DataUpdated -= UpdateViewExchangeState);
    }

    protected override void ShowGoods() => UpdateViewExchangeState();

    /// <summary>
    /// Replaces only the limit of the current choice and keeps the rest of it, so an update from
    /// the manager doesn't undo what was chosen.
    /// </summary>
    void UpdateViewExchangeState()
    {
        // Null stands for tickets that can be had now. Otherwise the end date goes along with a
        // request for new data; once that raises DataUpdated, this method runs again.
        View.ShowExchangeAvailable(TimeProvider, RouletteManager.CanGetMoreTickets ? null : RouletteManager.EndDate, () =>
            RouletteManager.RequestData()
        );
        View.ShowTickets(RouletteManager.SpinTickets, RouletteManager.MaxSpins);
        // Each ticket leaves room for one less.
        View.Show(View.Choice with { Limit = MaxItemsReceived });
    }
}

/// <summary>Chests for turns of the wheel of fortune.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndExchangeLootboxesForFortuneRouletteSpins)]
public sealed class UIExchangeLootboxForFortuneSpinsController(IContext context) : UIRouletteTicketsExchangerController(context)
{
    protected override IFortuneRouletteManager RouletteManager => FortuneRouletteManager;

    protected override IEnumerable<IItemDefinition> Definitions => LootboxesManager.Definitions;

    protected override Phrase Rules =>
        Locales.GameUI.FortuneRouletteExchangeTxtDescription(RouletteManager.TicketPrice, RouletteManager.MaxSpins);

    protected override (string Id, int Amount) Gain => ("fortune_roulette_ticket", 1);

    /// <summary>
    /// Both functions and Gain concern the same ticket, so they have to change together.
    /// </summary>
    protected override ExchangeFunctions Functions =>
        new(CloudScripts.TradePlayfabItemsForFortuneRouletteTicket, CloudScripts.TradeSteamItemsForFortuneRouletteTicket);
}

/// <summary>Pieces that the player hasn't made his own for turns of the tournament's wheel.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndExchangeSkinsForTournamentRouletteSpins)]
public sealed class UIExchangeSkinsForTournamentSpinsController(IContext context) : UIRouletteTicketsExchangerController(context)
{
    protected override IFortuneRouletteManager RouletteManager => TournamentRouletteManager;

    /// <summary>
    /// Joins six sets in this order; pieces of a set that isn't listed aren't offered for exchange.
    /// </summary>
    protected override IEnumerable<IItemDefinition> Definitions =>
        [
            .. CharacterSet.Definitions,
            .. DiceSet.Definitions,
            .. BackgroundSet.Definitions,
            .. Smiles3DSet.Definitions,
            .. MoneySkinsSet.Definitions,
            .. BuildingsSkinsSet.Definitions,
        ];

    protected override Phrase Rules =>
        Locales.GameUI.TournamentRouletteExchangeTxtDescription(RouletteManager.TicketPrice, RouletteManager.MaxSpins);

    protected override Phrase Nothing => Locales.GameUI.ExchangeTxtNoPieces;

    protected override (string Id, int Amount) Gain => ("tournament_roulette_ticket", 1);

    protected override ExchangeFunctions Functions =>
        new(CloudScripts.TradePlayfabItemsForTournamentRouletteTicket, CloudScripts.TradeSteamItemsForTournamentRouletteTicket);
}
