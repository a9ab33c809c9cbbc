using System.Text.Json;

namespace Mercavia.Services;

/// <summary>All collectables that the game can show, and what the lists called "Catalogue" in the backend's content add or say of them.</summary>
static class Catalogue
{
    /// <summary>How clients call the portraits of characters.</summary>
    const string Portraits = "mercavia://characters/images";

    static readonly HashSet<string> ForAll = [];
    static readonly Dictionary<string, string> Worn = [];
    static readonly Dictionary<string, CatalogueItem> ById = Load();

    public static IReadOnlyList<CatalogueItem> Items { get; } = [.. ById.Values];

    /// <summary>Null when there is none.</summary>
    public static CatalogueItem? Find(string id) => ById.GetValueOrDefault(id);

    /// <summary>Whether everybody may use it without owning it.</summary>
    public static bool IsForAll(string id) => ForAll.Contains(id);

    /// <summary>The piece behind what others see of it: the address of a portrait, or the name of a style of buildings or money.</summary>
    public static string FindWorn(string name) => Worn.GetValueOrDefault(name, name);

    /// <summary>Whether an address leads to one of the game's own portraits.</summary>
    public static bool IsPortrait(string address) => address.StartsWith(Portraits, StringComparison.Ordinal) && Worn.ContainsKey(address);

    static Dictionary<string, CatalogueItem> Load()
    {
        var items = new Dictionary<string, CatalogueItem>();
        var assembly = typeof(Catalogue).Assembly;
        foreach (var name in assembly.GetManifestResourceNames().Where(name => name.StartsWith("cosmetics/", StringComparison.Ordinal)))
        {
            using var file = JsonDocument.Parse(assembly.GetManifestResourceStream(name)!);
            AddFrom(file.RootElement);
        }
        foreach (var item in Content.Get<List<CatalogueItem>>("Catalogue"))
            items[item.ItemId] = item with { Rarity = item.Rarity > 0 ? item.Rarity : items.GetValueOrDefault(item.ItemId)?.Rarity ?? 0 };
        return items;

        void AddFrom(JsonElement element)
        {
            if (element.ValueKind == JsonValueKind.Array)
                foreach (var entry in element.EnumerateArray())
                    AddFrom(entry);
            if (element.ValueKind != JsonValueKind.Object)
                return;
            if (element.TryGetProperty("_itemId", out var id))
            {
                items.Add(id.GetString()!, new CatalogueItem(id.GetString()!, Rarity: RarityOf(element)));
                if (element.TryGetProperty("_isAlwaysAvailable", out var forAll) && forAll.GetBoolean())
                    ForAll.Add(id.GetString()!);
                if (element.TryGetProperty("_avatarUrl", out var portrait))
                    Worn[Portraits + portrait.GetString()] = id.GetString()!;
                if (element.TryGetProperty("_buildingsType", out var style) || element.TryGetProperty("_moneyType", out style))
                    Worn[style.GetString()!] = id.GetString()!;
                return;
            }
            foreach (var member in element.EnumerateObject())
                AddFrom(member.Value);
        }
    }

    /// <summary>The later in its set, the rarer.</summary>
    static int RarityOf(JsonElement item)
    {
        var rarities = Content.Get<int[]>("Rarities");
        return item.TryGetProperty("_itemNumber", out var number) && int.TryParse(number.GetString(), out var place) && place > 0
            ? rarities[Math.Min(place, rarities.Length) - 1]
            : 0;
    }
}
