namespace Mercavia;

/// <summary>
/// A collectable that belongs to a set of one style. Folder, pictures and texts follow from its kind, set and number; kinds that differ
/// say so.
/// </summary>
/// <param name="itemType">The kind, as its folder is called: "Characters".</param>
/// <param name="itemName">One of the kind: "Character".</param>
public abstract class SkinItemDefinition(string itemType, string itemName) : IItemDefinition, IItemWithAvaliableProperty
{
    /// <summary>The set, as "Skin03".</summary>
    public string Skin { get; internal set; } = "";

    /// <summary>Its number in the set, in two digits.</summary>
    public string ItemNumber { get; private set; } = "";

    public string ItemId { get; protected set; } = "";

    public bool IsAlwaysAvailable { get; private set; }

    public string ItemType => itemType;

    public string ItemName => itemName;

    public string FolderPath => $"SteamItems/{itemType}/{Skin}/{itemName}{ItemNumber}";

    public virtual string PreviewPath => FolderPath + "/Preview";

    public string RoulettePreviewPath => PreviewPath;

    public virtual LocaleKey NameLocaleKey => KeyOf("name");

    public virtual LocaleKey DescriptionLocaleKey => KeyOf("description");

    /// <summary>"characters_txt_skin_01_character_03_name".</summary>
    LocaleKey KeyOf(string text) => $"{itemType}_txt_skin_{Skin[4..]}_{itemName}_{ItemNumber}_{text}".ToLowerInvariant();
}

/// <summary>An item that tells its texts and picture itself.</summary>
public sealed class CustomItemDefinition() : SkinItemDefinition("CustomItem", "CustomItem")
{
    readonly string _previewPath = "";
    readonly LocaleKey _name = default, _description = default;

    public override string PreviewPath => _previewPath;

    public override LocaleKey NameLocaleKey => _name;

    public override LocaleKey DescriptionLocaleKey => _description;
}
