using Mercavia.Engine;

namespace Mercavia;

/// <summary>The buildings of one place on the board in one style: their pictures, level by level.</summary>
public sealed class BuildingData
{
    /// <summary>How the names of its pictures begin.</summary>
    public string BuildingSuit { get; private set; } = "";

    public int MaxLevel { get; private set; }

    /// <summary>What is told about it; empty for nothing.</summary>
    public LocaleKey DescriptionKey { get; private set; }

    /// <summary>The picture of a level in an owner's colour. Levels above the highest look like that.</summary>
    public string GetSpriteName(int level, PlayerColor color) => $"{BuildingSuit}{Math.Min(level, MaxLevel) + 1}_Color{(int)color}";
}

/// <summary>All buildings of one style, by the place on the board where they stand.</summary>
public sealed class BuildingsConfig : Asset
{
    readonly Dictionary<BuildingsGroup, BuildingData> _buildingsData = new();

    public BoardDecorationBuilding BuildingsType { get; private set; }

    /// <summary>Null, with a line in the log, where the style has nothing for a place that needs it.</summary>
    public BuildingData? GetBuildingData(BuildingsGroup group)
    {
        if (!_buildingsData.TryGetValue(group, out var data) && group != BuildingsGroup.NoBuilding)
            World.Current?.Log.Error($"Could not find {group} decoration in BuildingsConfig {Name}");
        return data;
    }
}
