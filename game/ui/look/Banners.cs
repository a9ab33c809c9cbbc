/*
 * Paints a pointed cloth that hangs from a pole, with a sign on a white disc, as one sprite made
 * from a colour and a picture. Of paints from back to front: shadow, hem, cloth, disc with sign,
 * pole. Each layer covers part of what lies below it, so the order matters. Shadow, hem and cloth
 * all take their outline from Cut and so change shape together.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Cloths that hang out for a tournament, each in the colours of the chests that are won there. 160 wide, 200 high.</summary>
public static class Banners
{
    /// <summary>
    /// The numbers depend on each other. The ring around the disc has a radius of 53 + 4 = 57, so
    /// it spans x 23 to 137 and ends at y 151. That just fits the inner cloth, which spans x 20 to
    /// 140 and begins to narrow at y 154.4.
    /// </summary>
    const float Width = 160,
        Height = 200,
        Left = 14,
        Right = Width - Left,
        Top = 17,
        /// <summary>Where its sides end; between them it comes to a point.</summary>
        Side = 158,
        Point = 190,
        Middle = Width / 2,
        /// <summary>Of the white ground on which any sign can be read.</summary>
        SignY = 94,
        SignRadius = 53;

    /// <param name="sign">What the tournament is about.</param>
    public static Sprite Of(SKColor cloth, Sprite sign) =>
        Sprite.Drawn(
            $"banner {cloth} {sign.Name}",
            Width,
            Height,
            canvas =>
            {
                var glaze = Chests.GlazeOf(cloth);
                canvas.Save();
                canvas.Translate(0, 5);
                using (var shade = Brush.Fill(Ink.Dark.Faint(.3f)))
                {
                    shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
                    canvas.Shape(shade, path => Cut(path, 0));
                }
                // Takes back the shift of 5 that only the shadow needs; without it the whole
                // banner would sink.
                canvas.Restore();
                using (var hem = Brush.Fill(Brush.Down(Top, Point, Glaze.Sun.Light, Glaze.Sun.Base)))
                    canvas.Shape(hem, path => Cut(path, 0));
                Weave(canvas, glaze);
                canvas.Circle(Middle, SignY, SignRadius + 4, Glaze.Sun.Base);
                canvas.Circle(Middle, SignY, SignRadius, Paper.White);
                canvas.Picture(sign, Middle, SignY, SignRadius * 1.56f, new Shadow(2, 2, .3f));
                Hang(canvas);
            },
            fine: true
        );

    /// <summary>The outline of the cloth.</summary>
    /// <param name="inwards">How far inside of its edge.</param>
    static void Cut(SKPathBuilder path, float inwards) =>
        path.AddPoly(
            [
                new(Left + inwards, Top),
                new(Right - inwards, Top),
                new(Right - inwards, Side - inwards * .6f),
                new(Middle, Point - inwards * 1.2f),
                new(Left + inwards, Side - inwards * .6f),
            ],
            true
        );

    /// <summary>
    /// Fills the cloth 6 inside of the outline, which leaves the hem showing as a border. The top
    /// edge isn't moved inwards, since the pole covers it.
    /// </summary>
    static void Weave(SKCanvas canvas, Glaze glaze)
    {
        // The fills below are plain rectangles, and the clip cuts them to the point. It must end
        // with this method, or it would cut off the pole, which is wider than the cloth.
        canvas.Save();
        using (var cloth = Brush.Shape(path => Cut(path, 6)))
            canvas.ClipPath(cloth, antialias: true);
        var area = new SKRect(Left, Top, Right, Point);
        canvas.Box(area, 0, Brush.Down(Top, Point, glaze.Light.Mix(glaze.Base, .35f), glaze.Base));
        canvas.Pattern(area, 0, Ornament.Tiles, .5f, .16f);
        // It falls in folds.
        canvas.Box(
            area,
            0,
            Brush.Across(
                Left,
                Right,
                Ink.Dark.Faint(.14f),
                SKColors.White.Faint(.12f),
                Ink.Dark.Faint(.04f),
                SKColors.White.Faint(.1f),
                Ink.Dark.Faint(.14f)
            )
        );
        canvas.Restore();
    }

    /// <summary>The pole, with a knob at each end.</summary>
    static void Hang(SKCanvas canvas)
    {
        const float Pole = 10;
        // The pole's shadow on the cloth: it runs down to y 26, while the pole and its dark edge
        // end at 20.5.
        canvas.Box(new SKRect(Left, Top, Right, Top + 9), 0, Ink.Dark.Faint(.18f));
        var pole = new SKRect(5, 8, Width - 5, 8 + Pole);
        canvas.Box(pole with { Bottom = pole.Bottom + 2.5f }, Pole / 2, Glaze.Sun.Edge);
        canvas.Box(pole, Pole / 2, Brush.Down(pole.Top, pole.Bottom, Glaze.Sun.Light, Glaze.Sun.Base));
        foreach (float x in (float[])[pole.Left + 5, pole.Right - 5])
        {
            canvas.Circle(x, pole.MidY + 2, 9, Glaze.Sun.Edge);
            // A square of 18 with corners of 9 is a circle, here filled with a gradient. The knobs
            // stand at x 10 and 150, so they span 1 to 159 and stay within the width.
            canvas.Box(
                SKRect.Create(x - 9, pole.MidY - 9, 18, 18),
                9,
                Brush.Down(pole.MidY - 9, pole.MidY + 9, Glaze.Sun.Light, Glaze.Sun.Base)
            );
        }
    }
}
