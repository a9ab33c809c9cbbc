namespace Mercavia.Services;

/// <summary>Reads everything that the backend sells and grants.</summary>
public sealed record GetCatalogue : BackendRequest<List<CatalogueItem>>
{
    internal static List<CatalogueItem> Items => BackendJson.Read<List<CatalogueItem>>(TitleContent.Find("Catalogue")!);

    internal override List<CatalogueItem> Answer(BackendCall call)
    {
        _ = call.PlayerId;
        return Items;
    }
}

/// <summary>One item of the catalogue.</summary>
/// <param name="Prices">By currency code; none when it isn't for sale.</param>
/// <param name="CustomData">JSON that the shop's windows read.</param>
public sealed record CatalogueItem(string ItemId, IReadOnlyDictionary<string, uint>? Prices = null, string? CustomData = null);
