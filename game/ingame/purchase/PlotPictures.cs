using Mercavia.Engine;

namespace Mercavia;

/// <summary>Draws cells for windows.</summary>
static class PlotPictures
{
    /// <summary>A building of a cell on its plot.</summary>
    /// <param name="builder">In whose style.</param>
    /// <param name="level">Null or below 0 for free land.</param>
    public static PlotLook PlotOf(this IGameViewConfig looks, Cell cell, Player builder, int? level, PlayerColor color, float size = .9f)
    {
        var building =
            level is >= 0 and { } built && looks.FindBuilding(cell, builder) is { } data
                ? (World.Current!).Assets.Load<Sprite>(data.GetSpriteData(built, color).SpriteName)
                : null;
        return new PlotLook(SuitLook.Of(cell.CellData.SuitId), color.Glaze(), building, size);
    }
}
