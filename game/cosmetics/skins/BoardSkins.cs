namespace Mercavia;

/// <summary>Something to throw at another player.</summary>
public sealed class EmojiDefinition() : SkinItemDefinition("Emojis", "Emoji")
{
    /// <summary>Template of who throws it.</summary>
    public string ThrowerPrefabPath => FolderPath + "/Prefabs/thrower";
}

/// <summary>The water round a board, and the ground of the menus.</summary>
public sealed class BackgroundDefinition() : SkinItemDefinition("Background", "Background"), ISkinItemDefinitionWithMapPreview
{
    public string MapPreviewPath => FolderPath + "/Background";

    public string ProfilePreviewPath => FolderPath + "/Profile";

    /// <summary>Template of the ground of a match.</summary>
    public string LocationBackgroundPath => FolderPath + "/Field";

    public string LocationPreviewPath => FolderPath + "/FieldPreview";
}

/// <summary>The style in which a player builds.</summary>
public sealed class BuildingsSkinsDefinition() : SkinItemDefinition("BuildingsSkin", "BuildingsSkin"), ISkinItemDefinitionWithMapPreview
{
    public BoardDecorationBuilding BuildingType { get; private set; }

    public string MapPreviewPath => FolderPath + "/Buildings";
}

/// <summary>What a player's money looks like.</summary>
public sealed class MoneySkinsDefinition() : SkinItemDefinition("MoneySkin", "MoneySkin"), ISkinItemDefinitionWithMapPreview
{
    public BoardDecorationMoney MoneyType { get; private set; }

    public string MapPreviewPath => FolderPath + "/Money";
}
