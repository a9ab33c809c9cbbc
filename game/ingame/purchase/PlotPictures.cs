using Mercavia.Engine;

namespace Mercavia;

/// <summary>Draws cells for windows.</summary>
static class PlotPictures
{
    /// <summary>What can stand on a cell that nobody owns yet.</summary>
    public static PlotLook PlotOf(World world, CellData cell, int level) =>
        new(
            SuitLook.Of(cell.SuitId),
            Glaze.Shell,
            cell.CellType.IsUpgradableBuildingCell()
                ? world.Assets.Load<Sprite>($"board/{cell.CellSkin}/Quarter{Math.Clamp((int)cell.SuitId / 10, 1, 8)}_{level + 1}_Color0")
                : null,
            .9f,
            cell.CellType == CellType.City ? null : Landmarks.ResortOf(cell.CellSkin, cell.CellType, cell.SuitId).Load(world)
        );

    /// <summary>What stands on a cell, on its plot.</summary>
    /// <param name="builder">In whose style; null for free land, as a level below 0.</param>
    public static PlotLook PlotOf(this IGameViewConfig looks, Cell cell, Player? builder, int? level, PlayerColor color, float size = .9f)
    {
        var world = World.Current!;
        var (type, suit, theme) = (cell.CellData.CellType, cell.CellData.SuitId, cell.CellData.CellSkin);
        var building =
            level is >= 0 and { } built
            && builder != null
            && !type.IsNotUpgradableBuildingCell()
            && looks.FindBuilding(cell, builder) is { } data
                ? world.Assets.Load<Sprite>(data.GetSpriteData(built, color).SpriteName)
                : null;
        var owner = builder == null ? Glaze.Shell : color.Glaze();
        return new PlotLook(
            SuitLook.Of(suit),
            owner,
            building,
            size,
            type == CellType.City ? null : Landmarks.ResortOf(theme, type, suit).Load(world)
        );
    }
}
