/*
 * Fills the cinema store and answers the ticket button. ShowGoods runs a chain in which each step
 * waits for the one before: refresh the catalogue, get the cooldowns, ask how many tickets are
 * left, and then Show fills the box office, the chests and the shelves. If the refresh fails, the
 * placeholder shows it and gets ShowGoods to start over. GetTicket is a shorter path that updates
 * just the box office, and falls back on the whole chain when its call fails.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Gives movie tickets, and sells chests and small things for them, and missing pieces for stardust.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndCinemaStore)]
public sealed class UICinemaStoreController(IContext context)
    : UIItemsStoreControllerBase<UICinemaStoreView>(context, WindowNames.UICinemaStoreView)
{
    public override StoreCounter Counter => new(4, Locales.GameUI.StoreBtnCinema, Emoji.Popcorn);

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        // The view binds its ticket button to this same event source; the two have to match for a
        // press to arrive here.
        binder.BindAction(EventSource.WndCinemaStoreGetTicket, GetTicket, WindowId);
    }

    /// <summary>The shelf is another one each day, and what the player has got meanwhile lies there no more.</summary>
    protected override void ShowGoods()
    {
        // ShowGoods can run many times for one window. The box office drops its former
        // subscription here, so they don't add up.
        View.Office.Follow(CurrencyDataProvider);
        View.Stardust.Follow(UserResources);
        var place = View.Office.Placeholder;
        place.ShowLoading();
        // The cooldowns are kept in the closure until the ticket count arrives, because Show needs
        // both.
        BackendStore.Refresh(
            WhileOpen(() => GetStoreCooldowns(place, ends => Ask(place, () => CloudScripts.GetMovieTicketsLeft, left => Show(ends, left)))),
            WhileOpen(() => place.ShowFailure(ShowGoods))
        );
    }

    /// <summary>Buildings and money are worn by boards: the player is told where.</summary>
    protected override void HandOver(IProduct product)
    {
        if (FindLook(product) is { } look)
            LobbyUIManager.Tell(
                Picture.At(look.PreviewPath),
                Localization.GetRxLocale(look.NameLocaleKey),
                Locales.GameUI.StorecinemaTxtLookBought
            );
        else
            base.HandOver(product);
    }

    void GetTicket()
    {
        // Keeps a second press from sending another request while the first is under way. Open
        // makes the button usable again if tickets are left.
        View.Office.Get.Interactable = false;
        GameService.ExecuteCloudScript(
            CloudScripts
                .ProcessShowResult.OnSuccess(
                    WhileOpen<MovieTicketsLeft>(
                        left =>
                        {
                            Show(left);
                            CurrencyDataProvider.RequestUpdatedData();
                        },
                        _ => RewardsDisplayer.HandOver([new Reward(VirtualCurrency.MovieTicket.Alias, 1)])
                    )
                )
                // He may have taken the last one elsewhere.
                .OnFailure(WhileOpen(ShowGoods))
        );
    }

    void Show(MovieTicketsLeft left)
    {
        // A count of zero leads to the countdown, which runs until the time that came with the
        // count.
        if (left.Count > 0)
            View.Office.Open(left.Count);
        else
            View.Office.Wait().Run(TimeProvider, left.Renewed);
    }

    void Show(IReadOnlyDictionary<string, DateTime> ends, MovieTicketsLeft left)
    {
        Show(left);
        // The catalogue knows what is sold today, also when the day has changed since the start.
        var chests = BackendStore.Products.Where(product => product.Price != null && LootboxSet.GetDefinition(product.Id) != null);
        // Zip fills at most the view's three places. A chest listed in the cooldowns gets a
        // countdown, any other its price button.
        foreach (var (place, product) in View.Chests.Zip(chests))
        {
            var chest = LootboxSet.GetDefinition(product.Id)!;
            place.Show(chest, () => LobbyUIManager.Show(new LootboxPreview(chest)));
            if (ends.TryGetValue(product.Id, out var end))
                place.Wait().Run(TimeProvider, end);
            else
                Sell(place.Open(), product);
        }
        // Splits the goods by currency: true holds what costs stardust, false the rest. A lookup
        // gives an empty sequence for a missing key, so either group may be absent, but each promo
        // item needs a price.
        var goods = BackendStore.Products.PromoItems.ToLookup(product => product.Price!.Currency == VirtualCurrency.Stardust);
        // Has to run before the cards are filled, as it adds missing ones and hides the surplus.
        // Cards are never removed: after nine pieces and then eight, the list still has nine, and
        // Zip passes over the last.
        var (small, pieces) = View.Arrange(goods[false].Count(), goods[true].Count());
        foreach (var (place, product) in small.Zip(goods[false]))
            Sell(ShowSmall(place, product), product);
        // The dearest pieces come first.
        foreach (var (place, product) in pieces.Zip(goods[true].OrderByDescending(product => product.Price!.Value)))
            Sell(ShowPiece(place, product), product);
    }

    PriceButton ShowSmall(CinemaGood place, IProduct product)
    {
        var (id, count) = product.MainGood;
        var stage = place.Clear();
        if (BoosterSet.GetDefinition(id) != null)
            Boosters.Add(stage, id, 96).At(.5f, 0, 0, 16);
        else
        {
            // Whatever isn't a booster is taken for a currency, so a promo item of a third kind
            // would need its own branch.
            var art = id == VirtualCurrency.Chips.ID ? Hoards.Chips(3) : VirtualCurrency.GetByID(id).Coin;
            Kit.Art(stage, art, 104).At(.5f, 0, 0, 12).Shadow = null;
        }
        Kit.Heading(stage, Formatter.FormatUlong(count)).Aligned(Alignment.Center).Place(8, 114, CinemaGood.Width - 16, 40);
        return place.Say(new LocaleKey(product.ItemData.HeaderLocaleKey ?? ""));
    }

    PriceButton ShowPiece(CinemaGood place, IProduct product)
    {
        // A piece that is neither buildings nor money must be known to the skin indicators, since
        // the code goes on without a null check.
        var piece = FindLook(product) ?? SkinIndicatorFactory.GetDefinition(product.MainGood.Key)!;
        var tile = Kit.Item(place.Clear(), SkinIndicatorFactory.Describe(piece)).At(.5f, 0, 0, 14, 116, 130);
        this.LookCloser(tile, piece);
        return place.Say(piece.NameLocaleKey);
    }

    /// <summary>The buildings or the money that a product holds.</summary>
    IItemDefinition? FindLook(IProduct product)
    {
        // The first item alone decides, and a product without contents would make First throw.
        string id = product.Contents.First().Key;
        // The cast gives both sides of ?? a common type. Buildings are tried first, and null means
        // that the product is neither.
        return (IItemDefinition?)BuildingsSkinsSet.GetDefinition(id) ?? MoneySkinsSet.GetDefinition(id);
    }
}
