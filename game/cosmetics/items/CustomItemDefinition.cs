/*
 * Takes an item's texts and picture as given, where the base class would build them from kind, set
 * and number. The short constructor unpacks these from the serialized entry and hands the entry
 * on, so that the base classes still read id, number and availability from it.
 */
namespace Mercavia;

/// <summary>An item that tells its texts and picture itself.</summary>
public sealed class CustomItemDefinition(
    ISerializedSkinItemWithAvailableProperty item,
    string skin,
    string lockitKeyName,
    string lockitKeyDescription,
    string previewPath
) : SkinItemDefinitionActivation(item, skin, ItemTypeName, ItemTypeName)
{
    public const string ItemTypeName = "CustomItem";

    public CustomItemDefinition(SerializedCustomItemDefinition item, string skin)
        : this(item, skin, item.LockitKeyName, item.LockitKeyDescription, item.PreviewPath) { }

    /// <summary>
    /// The base's NameLocaleKey returns this, so the override also reaches callers that know only
    /// IItemDefinition.
    /// </summary>
    public override LocaleKey LockitKeyName => lockitKeyName;

    public override LocaleKey LockitKeyDescription => lockitKeyDescription;

    /// <summary>
    /// The base's RoulettePreviewPath follows this one, so prize wheels show the same picture.
    /// </summary>
    public override string PreviewPath => previewPath;
}

/// <summary>Such an item in its collection's file.</summary>
public sealed class SerializedCustomItemDefinition : SerializedSkinItemWithAvailableProperty
{
    readonly string _lockitKeyName = "",
        _lockitKeyDescription = "",
        _previewPath = "";

    public string LockitKeyName => _lockitKeyName;

    public string LockitKeyDescription => _lockitKeyDescription;

    public string PreviewPath => _previewPath;
}
