namespace Mercavia;

/// <summary>Something to throw at another player.</summary>
public sealed class EmojiDefinition(SerializableEmojiDefinition item, string skin)
    : SkinItemDefinitionActivation(item, item.SkinID.Length > 0 ? item.SkinID : skin, "Emojis", "Emoji")
{
    /// <summary>Template of who throws it; null when nobody does.</summary>
    public string? ThrowerPrefabPath => item.ThrowerPrefab.Length > 0 ? $"{FolderPath}/{item.ThrowerPrefab}" : null;
}

/// <summary>A thrown emoji in its collection's file.</summary>
public sealed class SerializableEmojiDefinition : SerializedSkinItemWithAvailableProperty
{
    /// <summary>The set in whose folder it lies, when that isn't its collection's.</summary>
    public string SkinID { get; set; } = "";

    public string ThrowerPrefab { get; set; } = "Prefabs/thrower";
}
