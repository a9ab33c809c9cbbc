/*
 * Chooses what a hint shows for a button on a given pad, and draws the button itself. PadSign.Of
 * rules out mouse, touch and None first, so that the right stick, which has one sign for the
 * remaining variants, can be settled before the tables of each pad family. A null makes
 * InputHelpHint hide itself. Otherwise the hint takes letters and ink for its own text and hands
 * glaze and shape to PadSignLook, which draws the tile and then the shape over it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What is printed on a button of a gamepad: a few letters, or one of the shapes that some makers use.</summary>
/// <param name="Ink">Colours the letters.</param>
sealed record PadSign(Glaze Glaze, string Letters = "", PadShape Shape = PadShape.None, Glaze? Ink = null)
{
    /// <summary>Null where a pad has no such button, or nobody has one in his hands.</summary>
    public static PadSign? Of(InputEventType button, InputHelpHintVariant variant) =>
        variant switch
        {
            InputHelpHintVariant.Mouse or InputHelpHintVariant.Touch or InputHelpHintVariant.None => null,
            _ when button == InputEventType.RightStickUp => new(Glaze.Night, "R", PadShape.Stick),
            InputHelpHintVariant.Gamepad => button switch
            {
                InputEventType.SouthButtonPressed => new(Glaze.Night, "A", Ink: Glaze.Leaf),
                InputEventType.EastButtonPressed => new(Glaze.Night, "B", Ink: Glaze.Coral),
                InputEventType.WestButtonPressed => new(Glaze.Night, "X", Ink: Glaze.Sea),
                InputEventType.NorthButtonPressed => new(Glaze.Night, "Y", Ink: Glaze.Sun),
                InputEventType.LeftBumperPressed => new(Glaze.Shell, "LB"),
                InputEventType.RightBumperPressed => new(Glaze.Shell, "RB"),
                _ => null,
            },
            InputHelpHintVariant.PlaystationController => button switch
            {
                InputEventType.SouthButtonPressed => new(Glaze.Night, Shape: PadShape.Cross),
                InputEventType.EastButtonPressed => new(Glaze.Night, Shape: PadShape.Circle),
                InputEventType.WestButtonPressed => new(Glaze.Night, Shape: PadShape.Square),
                InputEventType.NorthButtonPressed => new(Glaze.Night, Shape: PadShape.Triangle),
                InputEventType.LeftBumperPressed => new(Glaze.Shell, "L1"),
                InputEventType.RightBumperPressed => new(Glaze.Shell, "R1"),
                _ => null,
            },
            InputHelpHintVariant.NS_Normal or InputHelpHintVariant.NS_Left or InputHelpHintVariant.NS_Right => button switch
            {
                InputEventType.SouthButtonPressed => new(Glaze.Night, "A"),
                InputEventType.EastButtonPressed => new(Glaze.Night, "B"),
                InputEventType.WestButtonPressed => new(Glaze.Night, "X"),
                InputEventType.NorthButtonPressed => new(Glaze.Night, "Y"),
                InputEventType.LeftBumperPressed => new(Glaze.Shell, "L"),
                InputEventType.RightBumperPressed => new(Glaze.Shell, "R"),
                _ => null,
            },
            _ => null,
        };
}

/// <summary>
/// PadSignLook draws these as strokes, while letters belong to the hint's text, so a sign can have
/// both, as the stick does with its R. A new shape needs a colour and a case in Draw, or it comes
/// out as a triangle.
/// </summary>
enum PadShape
{
    None,

    /// <summary>Pushed any way.</summary>
    Stick,
    Cross,
    Circle,
    Square,
    Triangle,
}

/// <summary>The button, as round as it is in the hand.</summary>
sealed record PadSignLook(Glaze Glaze, PadShape Shape) : Look
{
    /// <summary>
    /// Made from the glaze given to the constructor; both Reach and Draw rely on it, so the shape
    /// adds nothing to the reach.
    /// </summary>
    readonly TileLook _tile = new(Glaze, 20, Edge.Small, Gloss: false);

    public override float Reach => _tile.Reach;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        _tile.Draw(canvas, area);
        if (Shape == PadShape.None)
            return;
        // Half the width of the cross and the square, and the measure for the other shapes: an
        // area 40 high gives 7.6.
        float size = area.Height * .19f;
        // The centre is raised by half of Edge.Small, because the tile is drawn with that edge.
        var (x, y) = (area.MidX, area.MidY - Edge.Small / 2);
        // One paint serves whichever shape is drawn. The last colour is the triangle's, as None
        // has already returned.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 3.4f,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Shape switch
            {
                PadShape.Cross => Glaze.Sea.Light,
                PadShape.Stick => Glaze.Text,
                PadShape.Circle => Glaze.Coral.Light,
                PadShape.Square => Glaze.Iris.Light,
                _ => Glaze.Leaf.Light,
            },
        };
        switch (Shape)
        {
            case PadShape.Stick:
                paint.StrokeWidth = 2.4f;
                float rim = size * 2,
                    tip = size * .5f;
                // One arrowhead for each way, (0, −1) being up since y grows downwards. For that
                // one, with a size of 7.6, the point lies 15.2 above the centre, and two strokes
                // run from it 3.8 down and 3.8 to the right or left. The middle stays free for the
                // letter.
                foreach (var (dx, dy) in (ReadOnlySpan<(int, int)>)[(0, -1), (1, 0), (0, 1), (-1, 0)])
                {
                    var (px, py) = (x + dx * rim, y + dy * rim);
                    canvas.DrawLine(px, py, px - dx * tip - dy * tip, py - dy * tip - dx * tip, paint);
                    canvas.DrawLine(px, py, px - dx * tip + dy * tip, py - dy * tip + dx * tip, paint);
                }
                break;
            case PadShape.Cross:
                canvas.DrawLine(x - size, y - size, x + size, y + size, paint);
                canvas.DrawLine(x - size, y + size, x + size, y - size, paint);
                break;
            case PadShape.Circle:
                canvas.DrawCircle(x, y, size * 1.15f, paint);
                break;
            case PadShape.Square:
                canvas.DrawRect(x - size, y - size, size * 2, size * 2, paint);
                break;
            // Of the named shapes only Triangle gets here. With a size of 7.6 its tip is 9.12
            // above the centre and its base 6.84 below, reaching 9.12 to each side.
            default:
                using (var builder = new SKPathBuilder())
                {
                    // The true closes the outline; without it the left side would be missing.
                    builder.AddPoly(
                        [new(x, y - size * 1.2f), new(x + size * 1.2f, y + size * .9f), new(x - size * 1.2f, y + size * .9f)],
                        true
                    );
                    using var path = builder.Detach();
                    canvas.DrawPath(path, paint);
                }
                break;
        }
    }
}
