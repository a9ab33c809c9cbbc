using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// The town in the lagoon that stands in the middle of the main menu: the buildings of the board, nearer, with a square in front for
/// pawns. Its rectangle is 860 by 560, or any size of that shape.
/// </summary>
public sealed record TownLook : Look
{
    public const float Width = 860,
        Height = 560;

    /// <summary>Length of an edge of the island, and where its middle lies in the picture.</summary>
    const float Side = 352,
        MiddleX = Width / 2,
        MiddleY = 318;

    static readonly SKColor Sand = SKColor.Parse("#F7DFAE"),
        Stone = SKColor.Parse("#FFF3DC");

    static readonly Iso Space = new(-Side);

    /// <summary>Quarters of the town, each 154 square, the farthest first.</summary>
    static readonly (float A, float B, CellSuit Suit)[] Quarters =
    [
        (12, 186, CellSuit.Suit7),
        (186, 186, CellSuit.Suit4),
        (12, 12, CellSuit.Suit2),
        (186, 12, CellSuit.Suit1),
    ];

    /// <summary>Buildings from back to front.</summary>
    static readonly (float A, float B, int Level, PlayerColor Owner)[] Buildings =
    [
        (16, 262, 2, PlayerColor.Green),
        (16, 192, 1, PlayerColor.Yellow),
        (92, 262, 4, PlayerColor.Blue),
        (92, 192, 3, PlayerColor.Red),
        (192, 262, 3, PlayerColor.Red2),
        (16, 88, 3, PlayerColor.Yellow),
        (192, 192, 2, PlayerColor.Blue2),
        (268, 262, 2, PlayerColor.Yellow),
        (16, 18, 2, PlayerColor.Blue),
        (92, 88, 2, PlayerColor.Green),
        (268, 192, 4, PlayerColor.Green),
    ];

    public override bool CanWait => true;

    /// <summary>Where a pawn stands on the square, as a point of the picture: a runs along the near left shore, b along the near right one.</summary>
    public static SKPoint Place(float a, float b)
    {
        var point = Space.P(a, b, 6);
        return new SKPoint(MiddleX + point.X, MiddleY + point.Y);
    }

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / Width, area.Height / Height);
        canvas.Translate(MiddleX, MiddleY);
        Island(canvas);
        foreach (var (a, b, suit) in Quarters)
            Quarter(canvas, new SKRect(a, -b - 154, a + 154, -b), SuitLook.Of(suit));
        foreach (var (a, b, level, owner) in Buildings)
        {
            var foot = Space.P(a + 37, b + 33, 6);
            canvas.Save();
            canvas.Translate(foot.X, foot.Y);
            new Architecture(canvas, new Iso(), BoardDecorationBuilding.Classic, owner.Glaze()).Draw(level, 1);
            canvas.Restore();
        }
        Die(canvas, 134, 30, 6, 2, 3);
        Die(canvas, 106, 6, 5, 4, 1);
        canvas.Restore();
    }

    static void Island(SKCanvas canvas)
    {
        using (var shadow = Brush.Fill(Lagoon.Night.Faint(.42f)))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 20);
            canvas.On(Space.Ground(-46), () => canvas.DrawRoundRect(new SKRect(6, -Side - 4, Side + 14, 14), 40, 40, shadow));
        }
        canvas.On(Space.Ground(-40), () => canvas.Box(Shore(30), 62, SKColors.White.Faint(.30f)));
        canvas.On(Space.Ground(-39), () => canvas.Box(Shore(19), 54, SKColors.White.Faint(.8f)));
        canvas.Slab(Space, Shore(9), -38, -8, 40, Sand);
        canvas.On(Space.Ground(-8), () => canvas.Box(Shore(9), 40, Sand.Lit(.3f)));
    }

    static SKRect Shore(float beyond) => new SKRect(0, -Side, Side, 0).Grown(beyond);

    static void Quarter(SKCanvas canvas, SKRect ground, SuitLook suit)
    {
        canvas.Slab(Space, ground, -8, 6, 20, Stone);
        canvas.On(Space.Ground(6), () =>
        {
            canvas.Box(ground, 20, Stone);
            var glaze = ground.Grown(-2);
            canvas.Box(glaze, 18, Brush.Down(glaze.Top, glaze.Bottom, suit.Top, suit.Top.Lit(.2f)));
            canvas.Pattern(glaze, 18, Ornament.Tiles, .55f, .24f);
            canvas.Line(glaze.Grown(-2), 16, SKColors.White.Faint(.85f), 3);
        });
    }

    static void Die(SKCanvas canvas, float a, float b, int top, int left, int right)
    {
        var place = Space.P(a, b, 6);
        canvas.Save();
        canvas.Translate(place.X, place.Y);
        Dice.White.Draw(canvas, 21, top, left, right);
        canvas.Restore();
    }
}
