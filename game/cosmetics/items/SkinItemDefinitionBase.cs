namespace Mercavia;

/// <summary>
/// A collectable that belongs to a set of one style. Folder, pictures and texts follow from its kind, set and number; kinds that differ
/// say so.
/// </summary>
/// <param name="skin">The set, as "Skin03".</param>
/// <param name="itemType">The kind, as its folder is called: "Characters".</param>
/// <param name="itemName">One of the kind: "Character".</param>
public abstract class SkinItemDefinitionBase(ISerializedSkinItemDefinition item, string skin, string itemType, string itemName)
    : IItemDefinition
{
    public string Skin => skin;

    public string ItemType => itemType;

    public string ItemName => itemName;

    public virtual string ItemId { get; set; } = item.ItemId;

    /// <summary>Its number in the set, in two digits.</summary>
    public virtual string ItemNumber { get; } = item.ItemNumber;

    public virtual string FolderPath => $"SteamItems/{itemType}/{skin}/{itemName}{ItemNumber}";

    public virtual string PreviewPath => FolderPath + "/Preview";

    public virtual string RoulettePreviewPath => PreviewPath;

    public virtual LocaleKey LockitKeyName => KeyOf("name");

    public virtual LocaleKey LockitKeyDescription => KeyOf("description");

    public virtual LocaleKey NameLocaleKey => LockitKeyName;

    public virtual LocaleKey DescriptionLocaleKey => LockitKeyDescription;

    public virtual string[] NameLocaleArgs => [];

    public virtual string[] DescriptionLocaleArgs => [];

    /// <summary>The name of the set.</summary>
    public LocaleKey KeySet => $"skins_txt_skin_{skin[4..]}_name".ToLowerInvariant();

    /// <summary>"characters_txt_skin_01_character_03_name".</summary>
    LocaleKey KeyOf(string text) => $"{itemType}_txt_skin_{skin[4..]}_{itemName}_{ItemNumber}_{text}".ToLowerInvariant();
}

/// <summary>A collectable that has to be activated before use, unless it is free for all.</summary>
public abstract class SkinItemDefinitionActivation(
    ISerializedSkinItemWithAvailableProperty item,
    string skin,
    string itemType,
    string itemName
) : SkinItemDefinitionBase(item, skin, itemType, itemName), IItemWithAvaliableProperty
{
    public bool IsAlwaysAvailable { get; } = item.IsAlwaysAvailable;
}
