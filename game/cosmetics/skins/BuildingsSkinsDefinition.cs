namespace Mercavia;

/// <summary>The style in which a player builds.</summary>
public sealed class BuildingsSkinsDefinition(SerializedBuildingSkinDefinition item, string skin, string itemType, string itemName)
    : SkinItemDefinitionActivation(item, skin, itemType, itemName),
        ISkinItemDefinitionWithMapPreview
{
    public BoardDecorationBuilding BuildingType => item.BuildingsType;

    public string MapPreviewPath => FolderPath + "/Buildings";
}

/// <summary>A style of buildings in its collection's file.</summary>
public sealed class SerializedBuildingSkinDefinition : SerializedSkinItemWithAvailableProperty
{
    readonly BoardDecorationBuilding _buildingsType = default;

    public BoardDecorationBuilding BuildingsType => _buildingsType;
}
