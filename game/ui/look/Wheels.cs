/*
 * Draws small pictures of prize wheels as sprites, which differ only in the glazes of rim and hand
 * and in a function that gives each field its colour. Wheel paints from back to front: rim, eight
 * fields, hub, and last the hand that overlaps the rim.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The wheels that are turned for prizes.</summary>
public static class Wheels
{
    /// <summary>
    /// Stands above the sprites because static initializers run in textual order and Fortune's
    /// colours read it. Its eight entries match the field indices 0 to 7.
    /// </summary>
    static readonly SuitLook[] Suits = [.. Enumerable.Range(1, 8).Select(number => SuitLook.Of((CellSuit)(number * 10)))];

    /// <summary>Turned for tickets: all the colours of the board.</summary>
    public static Sprite Fortune { get; } = Wheel("fortune", Glaze.Sun, Glaze.Coral, i => i % 2 == 0 ? Suits[i].Deep : Suits[i].Top);

    /// <summary>Turned for things: the colours of the cup.</summary>
    public static Sprite Tournament { get; } =
        Wheel("tournament", Glaze.Coral, Glaze.Iris, i => i % 2 == 0 ? Glaze.Iris.Base : Glaze.Sun.Light);

    /// <summary>Turned for chips: it wears their colours.</summary>
    public static Sprite Capitalist { get; } =
        Wheel("capitalist", Glaze.Night, Glaze.Sun, i => i % 2 == 0 ? Glaze.Sea.Base : SKColors.White);

    static Sprite Wheel(string name, Glaze rim, Glaze pin, Func<int, SKColor> field) =>
        Sprite.Drawn(
            name,
            100,
            100,
            canvas =>
            {
                const float R = 44,
                    Inner = R * .84f;
                // Lower than the middle, to make room for the hand: it begins at 53 - 50.16 =
                // 2.84, and the rim's edge ends at 99.64.
                canvas.Translate(50, 53);
                canvas.Circle(0, R * .06f, R, rim.Edge);
                canvas.Box(new SKRect(-R, -R, R, R), R, Brush.Down(-R, R, rim.Light, rim.Base));
                for (int i = 0; i < 8; i++)
                {
                    using var paint = Brush.Fill(field(i));
                    // Half a field, in whole degrees, so that a field and not a border lies under
                    // the hand: field 5 runs from 247 to 292, and the top is 270.
                    int start = i * 45 + 22;
                    canvas.Shape(paint, path =>
                    {
                        path.MoveTo(0, 0);
                        path.ArcTo(new SKRect(-Inner, -Inner, Inner, Inner), start, 45, false);
                        path.Close();
                    });
                }
                canvas.Circle(0, 0, R * .28f, SKColors.White);
                canvas.Circle(0, 0, R * .16f, pin.Base);
                using var hand = Brush.Fill(pin.Base);
                canvas.Shape(hand, path => path.AddPoly([new(-R * .2f, -R * 1.14f), new(R * .2f, -R * 1.14f), new(0, -R * .62f)], true));
            },
            fine: true
        );
}
