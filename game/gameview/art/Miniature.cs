/*
 * Renders a small board as separate sprites of equal size: water, cells and money. Layer gives
 * them one common origin and scale, so they fit when laid over one another, as Board does with
 * water and cells. Cells lays out the shapes of its cells, then paints each with its tiles and
 * either a landmark or a house. For a theme's own board the cells are made by CellAt and TypeAt;
 * otherwise the caller passes them in.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A whole board in little, 480 by 270, in layers that lie over one another: the water, the cells with their houses, the money. So a
/// player sees what he chooses where it belongs.
/// </summary>
static class Miniature
{
    public const float Width = 480,
        Height = 270;

    /// <summary>Who owns what, and how far it is built, from the start round; 0 is nobody.</summary>
    const string Owners = "01103000022001003003300220440100",
        Levels = "04200000132001003004300120240200";

    /// <summary>
    /// The digits in Owners are indices into this array, and Money takes entries 1 to 4, so the
    /// order matters.
    /// </summary>
    static readonly PlayerColor[] Players =
    [
        PlayerColor.Undefined,
        PlayerColor.Blue,
        PlayerColor.Red,
        PlayerColor.Green,
        PlayerColor.Yellow,
    ];

    /// <summary>
    /// The rectangle is exactly the picture seen through Layer: x from -960 to 960 becomes 0 to
    /// 480, y from -1000 to 80 becomes 0 to 270.
    /// </summary>
    public static Sprite Water(Field field) =>
        Layer(field.Item, canvas => new Waters(canvas, field).Draw(new SKRect(-960, -1000, 960, 80)));

    public static Sprite OpenWater(Field field) =>
        Layer(field.Item, canvas => new Waters(canvas, field).DrawOpen(new SKRect(-960, -1000, 960, 80)));

    /// <summary>The game's own board of a theme.</summary>
    public static Sprite Cells(World world, CellSkin theme, BoardDecorationBuilding? set = null) =>
        Cells(world, [.. Enumerable.Range(0, 32).Select(i => CellAt(i, theme))], set);

    /// <param name="set">The style of all houses; null where each has that of its cell.</param>
    public static Sprite Cells(World world, CellData[] cells, BoardDecorationBuilding? set = null) => Layer("board", canvas =>
        {
            // The layout has y pointing up and the canvas has it pointing down, so y is negated
            // here and again when a cell is moved to its place.
            var shapes = cells
                .Select(cell =>
                    CellShape.Corners(CellShape.WidthOf(Tiles.IsCorner(cell.CellType))).Select(p => new Vector3(p.X, -p.Y, 0)).ToArray()
                )
                .ToArray();
            var places = BoardLayout.Lay(shapes);
            int[] orders = BoardLayout.Order(places);
            var obelisks = world.Assets.Load<ObelisksConfig>("ObelisksConfig")!;
            // Cells with a lower order are painted first and may be covered by later ones. Sorting
            // the indices, not the cells, keeps i valid for cells, places, Owners and Levels.
            foreach (int i in Enumerable.Range(0, cells.Length).OrderBy(i => orders[i]))
            {
                var (type, suit, skin) = (cells[i].CellType, obelisks.SightOf(cells[i]), BoardSkin.Of(cells[i].CellSkin));
                bool mirrored = places[i].IsMirrored;
                // The strings hold 32 digits, so a building cell needs an index below 32. Cell 9
                // has the digit 2 and would be Red's.
                var owner = type.IsBuilding() ? Players[Owners[i] - '0'] : PlayerColor.Undefined;
                canvas.Save();
                canvas.Translate(places[i].Position.X, -places[i].Position.Y);
                new Tiles(canvas, skin, mirrored).Draw(type, suit, owner);
                if (Landmarks.Exist(type, suit))
                    new Landmarks(world, canvas, skin, mirrored).Draw(type, suit, owner);
                else if (owner != PlayerColor.Undefined)
                {
                    var foot = CellShape.Frame(CellShape.Width, mirrored).P(CellShape.Width / 2, CellShape.Depth * .70f);
                    // This move adds to the cell's own, so the house can be drawn round 0; the one
                    // Restore below undoes both.
                    canvas.Translate(foot.X, foot.Y);
                    // The cast works by number, so a cell skin and the building style that goes
                    // with it must have equal values.
                    var style = set ?? (BoardDecorationBuilding)cells[i].CellSkin;
                    // The last argument counts groups of four cells from 1: cells 0 to 3 give 1,
                    // cells 28 to 31 give 8.
                    new Architecture(canvas, new Iso(0, 0, mirrored), style, owner.Glaze()).Draw(Levels[i] - '0', i / 4 + 1);
                }
                canvas.Restore();
            }
        });

    /// <summary>The cells in their water.</summary>
    public static Sprite Board(Field field, Sprite cells) =>
        Sprite.Drawn(
            field.Item,
            Width,
            Height,
            canvas =>
            {
                var area = new SKRect(0, 0, Width, Height);
                // Water goes first, as it would hide the cells otherwise.
                Water(field).Draw(canvas, area);
                cells.Draw(canvas, area);
            },
            fine: true
        );

    public static Sprite Money(BoardDecorationMoney look) => Layer(look.ToString(), canvas =>
        {
            for (int i = 0; i < 4; i++)
            {
                canvas.Save();
                // Blue and Red get the upper places, left and right, Green and Yellow the lower
                // ones. The lower piles are drawn later and so lie in front.
                canvas.Translate(i % 2 == 0 ? -330 : 330, i < 2 ? -540 : -380);
                canvas.Scale(1.5f);
                new Treasure(canvas).Pier(Players[i + 1].Glaze());
                new Treasure(canvas).Pile(look, 3 + i);
                canvas.Restore();
            }
        });

    static Sprite Layer(string name, Action<SKCanvas> draw) =>
        Sprite.Drawn(
            name,
            Width,
            Height,
            canvas =>
            {
                // The origin lands at (240, 250), near the middle of the lower edge, and four
                // board units make one unit of the picture.
                canvas.Translate(Width / 2, Height - 20);
                canvas.Scale(.25f);
                draw(canvas);
            },
            fine: true
        );

    /// <summary>
    /// Makes one cell of a theme's board. LineId numbers the sides from 1, eight cells each, so
    /// cell 7 is on side 1 and cell 8 on side 2.
    /// </summary>
    static CellData CellAt(int i, CellSkin theme)
    {
        var cell = new CellData
        {
            CellId = i,
            LineId = i / 8 + 1,
            CellSkin = theme,
        };
        cell.SetCellType(TypeAt(i, theme));
        return cell;
    }

    /// <summary>What stands where on the boards of a theme.</summary>
    static CellType TypeAt(int cell, CellSkin theme) =>
        (cell, theme) switch
        {
            (0, _) => CellType.Start,
            (8, CellSkin.Wonderland) => CellType.Court,
            (8, CellSkin.Fantasy) => CellType.RogueTrap,
            (8, _) => CellType.Island,
            (16, CellSkin.Wonderland) => CellType.TeaParty,
            (16, _) => CellType.Tournament,
            (24, CellSkin.Wonderland) => CellType.TravelWonderland,
            (24, _) => CellType.TravelNextTurn,
            (3 or 12 or 19, _) => CellType.Chance,
            (4 or 11 or 20 or 27, _) => CellType.Resort,
            (30, _) => CellType.Tax,
            _ => CellType.City,
        };
}
