using System.Diagnostics.CodeAnalysis;

namespace Mercavia;

/// <summary>How a building is drawn.</summary>
public enum ViewType
{
    /// <summary>Painted as a whole in its owner's colour.</summary>
    view3d = 0,

    /// <summary>One picture, of which a mask tells what takes the owner's colour.</summary>
    view2d = 1,

    /// <summary>A picture of its own for each colour.</summary>
    view2dV2 = 2,
}

/// <summary>The buildings of one place on the board in one style.</summary>
public interface IBuildingData
{
    ViewType ViewType { get; }

    /// <summary>How the names of its pictures begin.</summary>
    string BuildingSuit { get; }

    /// <summary>Names of the levels' templates, the lowest first.</summary>
    IReadOnlyList<string> LevelBuildingNames { get; }

    /// <summary>Template of what holds the levels.</summary>
    string GetContainerName(BoardDecorationBuilding buildingsType);

    /// <summary>Name of what paints it, with a place for the number of a colour.</summary>
    /// <param name="isDark">For cells without light.</param>
    string GetMaterialName(BoardDecorationBuilding buildingsType, bool isDark);

    /// <summary>What is told about it. False for nothing.</summary>
    bool TryGetDescriptionKey([NotNullWhen(true)] out string? key);

    /// <summary>The pictures of a level in an owner's colour. Levels above the highest look like that.</summary>
    IBuildingSpriteData GetSpriteData(int level, PlayerColor color);
}

/// <summary>Names of the pictures of one level.</summary>
public interface IBuildingSpriteData
{
    string SpriteName { get; }

    string DisabledSpriteName { get; }

    /// <summary>Null for a picture that has its owner's colour already.</summary>
    string? MaskName { get; }
}

public readonly record struct BuildingSpriteData(string SpriteName, string DisabledSpriteName, string? MaskName = null)
    : IBuildingSpriteData;
