namespace Mercavia.Services;

/// <summary>
/// What the cinema has besides its small things: the chests of the day's three sets, each of them once a day, and for stardust the pieces of
/// these sets that a player lacks. Some pieces lie there every day.
/// </summary>
static class CinemaShelf
{
    const string Promo = "Promo_";

    const int Chests = 3;

    /// <summary>Whether an item is one of the chests that take turns there.</summary>
    public static bool IsChest(string item) =>
        Catalogue.Find(item) is { Contents: null, Prices: { } prices } && prices.ContainsKey(Currencies.MovieTickets);

    /// <summary>Takes the prices off all chests whose day it isn't.</summary>
    public static IEnumerable<CatalogueItem> HideOtherChests(BackendCall call, IEnumerable<CatalogueItem> items)
    {
        var today = FindChests(call, call.Today());
        return items.Select(item => IsChest(item.ItemId) && !today.Contains(item.ItemId) ? item with { Prices = null } : item);
    }

    /// <exception cref="BackendException">The chest isn't for sale.</exception>
    public static void Demand(BackendCall call, string chest)
    {
        if (!FindOffered(call).Contains(chest))
            throw new BackendException(BackendErrorCode.InvalidRequest, "The item isn't for sale today.");
    }

    /// <summary>A product for each piece that the caller lacks.</summary>
    public static IEnumerable<CatalogueItem> FindPieces(BackendCall call) => Offer(call, FindChests(call, call.Today()));

    /// <summary>One of these products by its id. Null when it isn't for the caller.</summary>
    public static CatalogueItem? FindPiece(BackendCall call, string product) =>
        product.StartsWith(Promo, StringComparison.Ordinal)
            ? Offer(call, FindOffered(call)).FirstOrDefault(piece => piece.ItemId == product)
            : null;

    static IEnumerable<CatalogueItem> Offer(BackendCall call, IEnumerable<string> chests)
    {
        HashSet<string> owned =
        [
            .. CollectionFunctions.FindActivated(call, call.PlayerId),
            .. call.Inventory.Items(call.PlayerId).Select(item => item.ItemId),
        ];
        var prices = Content.Get<uint[]>("StardustPrices");
        return chests
            .SelectMany(CalendarPrizes.FindPieces)
            .Concat(Content.Get<Pieces>("CinemaPieces").Items)
            .Distinct()
            .Where(piece => !owned.Contains(piece) && !Catalogue.IsForAll(piece))
            .Select(piece => new CatalogueItem(
                Promo + piece,
                new Dictionary<string, uint> { [Currencies.Stardust] = prices[Catalogue.Find(piece)!.Rarity - 1] },
                Contents: new Dictionary<string, int> { [piece] = 1 }
            ));
    }

    /// <summary>Whoever still looks at yesterday's shelf gets what he sees there.</summary>
    static IEnumerable<string> FindOffered(BackendCall call) => FindChests(call, call.Today()).Concat(FindChests(call, call.Today() - 1));

    static string[] FindChests(BackendCall call, int day)
    {
        var prizes = new CalendarPrizes(call.Calendar, Period.Day, day);
        return [.. Enumerable.Range(1, Chests).Select(place => prizes.Find($"@chest{place}"))];
    }

    sealed record Pieces(string[] Items);
}
