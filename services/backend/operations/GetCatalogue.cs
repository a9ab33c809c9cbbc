namespace Mercavia.Services;

/// <summary>Reads everything that the backend sells and grants.</summary>
public sealed record GetCatalogue : BackendRequest<IReadOnlyList<CatalogueItem>>
{
    internal override IReadOnlyList<CatalogueItem> Answer(BackendCall call)
    {
        _ = call.PlayerId;
        return Catalogue.Items;
    }
}

/// <summary>One item of the catalogue.</summary>
/// <param name="Prices">By currency code; none when it isn't for sale.</param>
/// <param name="CustomData">JSON that the shop's windows read.</param>
/// <param name="Uses">How often one can be used before it's gone; null for as often as one likes.</param>
/// <param name="Minutes">How long one lasts; null for ever.</param>
public sealed record CatalogueItem(
    string ItemId,
    IReadOnlyDictionary<string, uint>? Prices = null,
    string? CustomData = null,
    int? Uses = null,
    int? Minutes = null
);

/// <summary>The lists called "Catalogue" in all files of the backend's content.</summary>
static class Catalogue
{
    static readonly Dictionary<string, CatalogueItem> ById = Content
        .Get<List<CatalogueItem>>("Catalogue")
        .ToDictionary(item => item.ItemId);

    public static IReadOnlyList<CatalogueItem> Items { get; } = [.. ById.Values];

    /// <summary>Null when there is none.</summary>
    public static CatalogueItem? Find(string id) => ById.GetValueOrDefault(id);
}
