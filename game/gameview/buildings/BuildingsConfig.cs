using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>All buildings of one style, by the place on the board where they stand.</summary>
public interface IBuildingsConfig
{
    BoardDecorationBuilding BuildingsType { get; }

    /// <summary>False, with a line in the log, where the style has nothing for a place that needs it.</summary>
    bool TryGetBuildingData(BuildingsGroup decorationType, [NotNullWhen(true)] out IBuildingData? data);
}

public sealed class BuildingsConfig : Asset, IBuildingsConfig
{
    /// <summary>The places that every style must have something for.</summary>
    public static readonly IReadOnlyList<BuildingsGroup> NecessaryGroups =
    [
        .. Enum.GetValues<BuildingsGroup>().Where(group => group > BuildingsGroup.NoBuilding),
    ];

    readonly BoardDecorationBuilding _buildingsType = default;
    readonly Dictionary<BuildingsGroup, BuildingData> _buildingsData = [];

    public BoardDecorationBuilding BuildingsType => _buildingsType;

    public bool TryGetBuildingData(BuildingsGroup decorationType, [NotNullWhen(true)] out IBuildingData? data)
    {
        data = _buildingsData.GetValueOrDefault(decorationType);
        if (data == null && decorationType != BuildingsGroup.NoBuilding)
            World.Current?.Log.Error($"Could not find {decorationType} decoration in BuildingsConfig {Name}");
        return data != null;
    }
}

/// <summary>A style that is put together while the game runs.</summary>
public interface ICustomBuildingsConfig
{
    /// <summary>False, with a line in the log, for a place that has something already.</summary>
    bool Add(BuildingsGroup decorationType, IBuildingData data);
}

public sealed class CustomBuildingsConfig(BoardDecorationBuilding buildingsType) : IBuildingsConfig, ICustomBuildingsConfig
{
    readonly Dictionary<BuildingsGroup, IBuildingData> _data = [];

    public BoardDecorationBuilding BuildingsType => buildingsType;

    public bool TryGetBuildingData(BuildingsGroup decorationType, [NotNullWhen(true)] out IBuildingData? data)
    {
        if (!_data.TryGetValue(decorationType, out data))
            World.Current?.Log.Error($"Could not find {decorationType} decoration in CustomBuildingsConfig");
        return data != null;
    }

    public bool Add(BuildingsGroup decorationType, IBuildingData data)
    {
        if (_data.TryAdd(decorationType, data))
            return true;
        World.Current?.Log.Error(
            $"Can't add decoration in CustomBuildingsConfig. It already contains decoration of type: {decorationType}"
        );
        return false;
    }
}
