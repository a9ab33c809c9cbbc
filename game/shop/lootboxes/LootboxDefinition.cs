namespace Mercavia;

/// <summary>A chest with something of a set in it.</summary>
public sealed class LootboxDefinition(SerializedSkinItemDefinition item, string skin)
    : SkinItemDefinitionBase(item, skin, "Lootboxes", "Lootbox")
{
    /// <summary>What it holds and which key opens it. Null when the backend hasn't said so.</summary>
    public LootboxExternalSettings? External { get; private set; }

    /// <summary>Its name where somebody counts chests.</summary>
    public string AnalyticsAlias => $"lootbox_{Skin["Skin".Length..]}_{ItemNumber}";

    public void SetExternalSettings(LootboxExternalSettings settings) => External = settings;
}

public sealed class LootboxesCollection : DefinitionCollection<LootboxDefinition>
{
    readonly SerializedSkinItemDefinition[] _lootboxDefinitions = [];

    protected override IEnumerable<LootboxDefinition> Build() => _lootboxDefinitions.Select(item => new LootboxDefinition(item, SkinId));
}

public sealed class LootboxSet : SetProvider<LootboxDefinition, LootboxesCollection>
{
    /// <summary>The sign of the collection that has the chest; null for a chest that nobody knows.</summary>
    public string? GetDefinitionSetIcon(string definitionId) =>
        this.GetDefinition(definitionId) is { } chest ? GetSetDefinition(chest.Skin)?.IconOn : null;
}
