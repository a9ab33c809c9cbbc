/*
 * Draws the chip and the gold coin as sprites of 100 by 100, each held in a static property so
 * that its users share one. Both are layered alike: a disc in the edge colour, a face centred a
 * little higher so that the edge shows below it, then the emblem. The order matters, since later
 * layers cover earlier ones.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The two currencies outside of matches.</summary>
public static class Coins
{
    public static Sprite Chip { get; } = Sprite.Drawn("chip", 100, 100, static canvas =>
        {
            const float R = 46;
            canvas.Circle(50, 50 + R * .08f, R, Glaze.Sea.Edge);
            canvas.Box(SKRect.Create(50 - R, 48 - R, R * 2, R * 2), R, Brush.Down(2, 94, Glaze.Sea.Light, Glaze.Sea.Base));
            using (var marks = Brush.Stroke(SKColors.White, R * .24f))
            {
                marks.StrokeCap = SKStrokeCap.Butt;
                // Six marks of 24 degrees, each centred on a multiple of 60: the first runs from
                // -12 to 12, and gaps of 36 remain.
                for (int i = 0; i < 6; i++)
                    canvas.DrawArc(SKRect.Create(50 - R * .86f, 48 - R * .86f, R * 1.72f, R * 1.72f), i * 60 - 12, 24, false, marks);
            }
            canvas.Circle(50, 48, R * .58f, SKColors.White);
            using var letter = Brush.Stroke(Glaze.Sea.Base, 7);
            canvas.Shape(letter, path => path.AddPoly([new(39, 58), new(39, 38), new(50, 51), new(61, 38), new(61, 58)], false));
        });

    public static Sprite Gold { get; } = Sprite.Drawn("gold", 100, 100, static canvas =>
        {
            const float R = 46,
                K = R * .46f;
            canvas.Circle(50, 50 + R * .08f, R, Glaze.Sun.Edge);
            canvas.Box(SKRect.Create(50 - R, 48 - R, R * 2, R * 2), R, Brush.Down(2, 94, SKColor.Parse("#FFF0A0"), Glaze.Sun.Base));
            canvas.Box(
                SKRect.Create(50 - R * .76f, 48 - R * .76f, R * 1.52f, R * 1.52f),
                R,
                Brush.Down(13, 83, Glaze.Sun.Base, SKColor.Parse("#FFD44A"))
            );
            using var crown = Brush.Fill(SKColor.Parse("#FFF6C8"));
            // Turns crown units into sprite points, with y pointing down: the middle spike at (0,
            // -1) lands at about (50, 26.8).
            SKPoint At(float x, float y) => new(50 + x * K, 48 + y * K);
            canvas.Shape(crown, path =>
                path.AddPoly([At(-1, .8f), At(-1.15f, -.6f), At(-.45f, 0), At(0, -1), At(.45f, 0), At(1.15f, -.6f), At(1, .8f)], true)
            );
        });
}
