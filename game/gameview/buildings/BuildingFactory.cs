using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the buildings of a match, each in the style of its cell's owner.</summary>
public sealed class BuildingFactory(World world, BuildingsDecorationsConfig decorations)
{
    readonly BuildingsPool _pool = new(world);

    /// <summary>Null, with a line in the log, for a cell without an owner or a style that has nothing for its place.</summary>
    /// <param name="order">Drawing order of the cell.</param>
    public IBuildingView? Create(Cell cell, int order)
    {
        if (cell.Owner?.NetPlayer.RoomInfo is not { } seat)
        {
            world.Log.Error($"BuildingData doesn't exist for cell: {cell.Id}, {cell.CellData.CellType}");
            return null;
        }
        if (decorations.Of(seat.BuildingsType) is not { } style)
        {
            world.Log.Error($"Failed to get building config for build type {seat.BuildingsType}");
            return null;
        }
        return style.GetBuildingData(cell.CellData.DecorationType) is { } data
            ? new BuildingView(_pool, data, new SceneObject(world, "Building"), order) { PlayerColor = cell.Owner.Color }
            : null;
    }
}
