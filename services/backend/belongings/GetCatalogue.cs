namespace Mercavia.Services;

/// <summary>
/// Reads everything that the backend sells and grants. The cinema's shelf is another one each day, and for each player: ask again when a day
/// begins, and when he has got something.
/// </summary>
public sealed record GetCatalogue : BackendRequest<IReadOnlyList<CatalogueItem>>
{
    internal override IReadOnlyList<CatalogueItem> Answer(BackendCall call) =>
        [.. CinemaShelf.HideOtherChests(call, Catalogue.Items), .. CinemaShelf.FindPieces(call)];
}

/// <summary>One item of the catalogue.</summary>
/// <param name="Prices">By currency code; none when it isn't for sale.</param>
/// <param name="CustomData">JSON that the shop's windows read.</param>
/// <param name="Uses">How often one can be used before it's gone; null for as often as one likes.</param>
/// <param name="Minutes">How long one lasts; null for ever.</param>
/// <param name="Contents">What the player gets in its place, by currency or item id; null when he gets the item itself.</param>
/// <param name="Rarity">From 1 for common to 5 for legendary; 0 for what isn't collected.</param>
public sealed record CatalogueItem(
    string ItemId,
    IReadOnlyDictionary<string, uint>? Prices = null,
    string? CustomData = null,
    int? Uses = null,
    int? Minutes = null,
    IReadOnlyDictionary<string, int>? Contents = null,
    int Rarity = 0
);
