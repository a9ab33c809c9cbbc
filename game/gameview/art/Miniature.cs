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
    const string Owners = "0110300002200100300330022044010",
        Levels = "0420000013200100300430012024020";

    static readonly PlayerColor[] Players =
    [
        PlayerColor.Undefined,
        PlayerColor.Blue,
        PlayerColor.Red,
        PlayerColor.Green,
        PlayerColor.Yellow,
    ];

    public static Sprite Water(Field field) =>
        Layer(field.Item, canvas => new Waters(canvas, field).Draw(new SKRect(-960, -1000, 960, 80)));

    public static Sprite OpenWater(Field field) =>
        Layer(field.Item, canvas => new Waters(canvas, field).DrawOpen(new SKRect(-960, -1000, 960, 80)));

    public static Sprite Cells(World world, CellSkin theme, BoardDecorationBuilding set) => Layer($"{theme} {set}", canvas =>
        {
            var types = Enumerable.Range(0, 32).Select(i => TypeAt(i, theme)).ToArray();
            var shapes = types
                .Select(type => CellShape.Corners(CellShape.WidthOf(Tiles.IsCorner(type))).Select(p => new Vector3(p.X, -p.Y, 0)).ToArray())
                .ToArray();
            var places = BoardLayout.Lay(shapes);
            int[] orders = BoardLayout.Order(places);
            foreach (int i in Enumerable.Range(0, 32).OrderBy(i => orders[i]))
            {
                var cell = new CellData { CellId = i, LineId = i / 8 + 1 };
                cell.SetCellType(types[i]);
                bool mirrored = places[i].IsMirrored;
                var owner = types[i].IsBuilding() && i < Owners.Length ? Players[Owners[i] - '0'] : PlayerColor.Undefined;
                canvas.Save();
                canvas.Translate(places[i].Position.X, -places[i].Position.Y);
                new Tiles(canvas, BoardSkin.Of(theme), mirrored).Draw(types[i], cell.SuitId, owner);
                if (Landmarks.Exist(types[i], cell.SuitId))
                    new Landmarks(world, canvas, BoardSkin.Of(theme), mirrored).Draw(types[i], cell.SuitId, owner);
                else if (owner != PlayerColor.Undefined)
                {
                    var foot = CellShape.Frame(CellShape.Width, mirrored).P(CellShape.Width / 2, CellShape.Depth * .70f);
                    canvas.Translate(foot.X, foot.Y);
                    new Architecture(canvas, new Iso(0, 0, mirrored), set, owner.Glaze()).Draw(Levels[i] - '0', i / 4 + 1);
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
                canvas.Translate(Width / 2, Height - 20);
                canvas.Scale(.25f);
                draw(canvas);
            },
            fine: true
        );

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
