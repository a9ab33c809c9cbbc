/*
 * Sets up the exchange window for chests: five of them give one tournament ticket. The base class
 * handles the choice and the exchange, using the price, items and functions given here. ShowGoods
 * fetches the cooldowns and is passed to both timers, so the window asks again when a wait ends.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Chests for a tournament ticket, and once a day tickets for gold.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndExchange)]
public sealed class UIExchangeLootboxForTournamentTicketController(IContext context) : UIExchangeWindowController(context)
{
    protected override int ExchangePrice => 5;

    /// <summary>
    /// With a price of 5 the choice is full at 5 * 1 chests.
    /// </summary>
    protected override int MaxItemsReceived => 1;

    protected override IEnumerable<IItemDefinition> Definitions => LootboxesManager.Definitions;

    protected override Phrase Rules => Locales.GameUI.ExchangeTxtRules;

    protected override (string Id, int Amount) Gain => (VirtualCurrenciesDefinition.TournamentTickets, 1);

    protected override CloudScript<Dictionary<string, DateTime>> Cooldowns => CloudScripts.GetTournamentOfferCooldown;

    protected override ExchangeFunctions Functions => new(CloudScripts.TradePlayfabLootboxForTickets, CloudScripts.TradeLootboxForTickets);

    protected override void OnExchanged() => AnalyticsManager?.LootboxModule.Spend(LootboxSpendReason.Ticket);

    protected override void ShowGoods() => GetStoreCooldowns(View.Note, ends =>
        {
            // Comes before the search for an offer, so the exchange is shown even when nothing is
            // for sale.
            View.ShowExchangeAvailable(TimeProvider, EndOf(TicketExchange.Chests), ShowGoods);
            if (BackendStore.Products.FirstOrDefault(product => product.Id.Contains("exchange_wnd_")) is not { } offer)
                return;
            // The card has room for one thing, so the first of the contents stands for the offer.
            View.Offer.Show(SkinIndicatorFactory.Describe(offer.Contents)[0], TimeProvider, EndOf(offer.Id), ShowGoods);
            Sell(View.Offer.Buy, offer);

            // An id without an entry gives null, which means available now.
            DateTime? EndOf(string id) => ends.TryGetValue(id, out var end) ? end : null;
        });
}
