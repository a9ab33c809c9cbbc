using Mercavia.Engine;

namespace Mercavia;

/// <summary>Boards that players have laid out, in little: each side in the theme of its cells, without water, so that they can stand out of a frame.</summary>
public static class OwnBoards
{
    /// <summary>The water that belongs to a theme, as calm as behind a whole board.</summary>
    public static Sprite Water(CellSkin theme) => Miniature.Water(Field.Of(theme));

    /// <summary>The theme of a board: the one that most of its cells have.</summary>
    public static CellSkin ThemeOf(MapConfig map) => map.AllCells.CountBy(cell => cell.CellData.CellSkin).MaxBy(theme => theme.Value).Key;

    public static Sprite Of(World world, MapConfig map) => Miniature.Cells(world, [.. map.AllCells.Select(cell => cell.CellData)]);

    /// <summary>A whole board in its water.</summary>
    public static Sprite Picture(World world, MapConfig map) => Miniature.Board(Field.Of(ThemeOf(map)), Of(world, map));
}
