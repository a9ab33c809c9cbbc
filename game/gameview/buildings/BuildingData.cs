/*
 * Composes asset names from a cell type, a suit, a level and a colour, and loads nothing itself.
 * BuildingFactory loads containers and materials by these names and hands the sprite names on to
 * the 2D view. BuildingTemplates registers its containers and effects through the same methods,
 * which keeps both sides in step.
 */
using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Names everything that a building is made of after the kind of its cell, its style, level and colour.</summary>
public sealed class BuildingData(CellType cellType) : Asset, IBuildingData
{
    readonly CellType _cellType = cellType;
    readonly ViewType _viewType = ViewType.view2dV2;
    readonly string _buildingSuit = "",
        _descriptionKey = "";
    readonly List<string> _levelBuildingNames = [];

    BuildingData()
        : this(CellType.City) { }

    public ViewType ViewType => _viewType;

    public string BuildingSuit => _buildingSuit;

    public IReadOnlyList<string> LevelBuildingNames => _levelBuildingNames;

    public string GetContainerName(BoardDecorationBuilding buildingsType) => $"{_cellType}Building{EndOf(buildingsType)}";

    /// <summary>
    /// Leaves {0} in the result for string.Format to fill with the colour's number: City, dark and
    /// Classic give DarkCityMaterial_{0}.
    /// </summary>
    public string GetMaterialName(BoardDecorationBuilding buildingsType, bool isDark) =>
        $"{(isDark ? "Dark" : "")}{_cellType}Material_{{0}}{EndOf(buildingsType)}";

    /// <summary>
    /// An empty key is turned into null, so that true and a non-null key go together.
    /// </summary>
    public bool TryGetDescriptionKey([NotNullWhen(true)] out string? key) =>
        (key = _descriptionKey.Length > 0 ? _descriptionKey : null) != null;

    public IBuildingSpriteData GetSpriteData(int level, PlayerColor color)
    {
        // Levels count from 0 but picture names from 1, so level 0 ends in 1.
        string name = $"{_buildingSuit}{Math.Min(level, _levelBuildingNames.Count) + 1}";
        return _viewType == ViewType.view2dV2
            ? new BuildingSpriteData($"{name}_Color{(int)color}", name + "_disabled")
            : new BuildingSpriteData(name, name, name + "_mask");
    }

    static string EndOf(BoardDecorationBuilding buildingsType) =>
        buildingsType == BoardDecorationBuilding.Classic ? "" : $"_{buildingsType}";
}
