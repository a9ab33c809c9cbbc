using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Boards that players have laid out, in little: each side in the theme of its cells, without water, so that they can stand out of a frame.</summary>
public static class OwnBoards
{
    public const float Width = 480,
        Height = 270;

    /// <summary>Who owns what and how far it is built, from the start round.</summary>
    const string Owners = "01103000022001003003300220440100",
        Levels = "04200000132001003004300120240200";

    static readonly PlayerColor[] Players =
    [
        PlayerColor.Undefined,
        PlayerColor.Blue,
        PlayerColor.Red,
        PlayerColor.Green,
        PlayerColor.Yellow,
    ];

    /// <summary>The water that belongs to a theme, as calm as behind a whole board.</summary>
    public static Sprite Water(CellSkin theme) => Miniature.Water(Field.Of(theme));

    /// <summary>The theme of a board: the one that most of its cells have.</summary>
    public static CellSkin ThemeOf(MapConfig map) => map.AllCells.CountBy(cell => cell.CellData.CellSkin).MaxBy(theme => theme.Value).Key;

    public static Sprite Of(World world, MapConfig map)
    {
        CellData[] board = [.. map.AllCells.Select(cell => cell.CellData)];
        return Sprite.Drawn(
            "board",
            Width,
            Height,
            canvas =>
            {
                canvas.Translate(Width / 2, Height - 20);
                canvas.Scale(.25f);
                Draw(world, canvas, board);
            },
            fine: true
        );
    }

    /// <summary>A whole board in its water.</summary>
    public static Sprite Picture(World world, MapConfig map) => Miniature.Board(Field.Of(ThemeOf(map)), Of(world, map));

    static void Draw(World world, SKCanvas canvas, CellData[] cells)
    {
        var shapes = cells
            .Select(cell =>
                CellShape.Corners(CellShape.WidthOf(Tiles.IsCorner(cell.CellType))).Select(p => new Vector3(p.X, -p.Y, 0)).ToArray()
            )
            .ToArray();
        var places = BoardLayout.Lay(shapes);
        int[] orders = BoardLayout.Order(places);
        var obelisks = world.Assets.Load<ObelisksConfig>("ObelisksConfig")!;
        foreach (int i in Enumerable.Range(0, cells.Length).OrderBy(i => orders[i]))
        {
            var (type, suit, skin) = (cells[i].CellType, obelisks.SightOf(cells[i]), BoardSkin.Of(cells[i].CellSkin));
            bool mirrored = places[i].IsMirrored;
            var owner = type.IsBuilding() ? Players[Owners[i] - '0'] : PlayerColor.Undefined;
            canvas.Save();
            canvas.Translate(places[i].Position.X, -places[i].Position.Y);
            new Tiles(canvas, skin, mirrored).Draw(type, suit, owner);
            if (Landmarks.Exist(type, suit))
                new Landmarks(world, canvas, skin, mirrored).Draw(type, suit, owner);
            else if (owner != PlayerColor.Undefined)
            {
                var foot = CellShape.Frame(CellShape.Width, mirrored).P(CellShape.Width / 2, CellShape.Depth * .70f);
                canvas.Translate(foot.X, foot.Y);
                var set = cells[i].CellSkin switch
                {
                    CellSkin.Fantasy => BoardDecorationBuilding.Fantasy,
                    CellSkin.Wonderland => BoardDecorationBuilding.Wonderland,
                    _ => BoardDecorationBuilding.Classic,
                };
                new Architecture(canvas, new Iso(0, 0, mirrored), set, owner.Glaze()).Draw(Levels[i] - '0', i / 4 + 1);
            }
            canvas.Restore();
        }
    }
}
