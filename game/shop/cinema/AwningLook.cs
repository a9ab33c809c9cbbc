/*
 * Paints an awning of stripes that widen from top to foot and end in half-round tongues. Draw
 * works from back to front: a shadow of the whole shape, the coloured stripes, a light that fades
 * down the slope, and a faint band where the tongues begin.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A striped awning whose lower edge hangs in tongues.</summary>
sealed record AwningLook(Glaze Glaze, int Stripes = 9) : Look
{
    public override float Reach => 24;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        // At a width of 560 with nine stripes, each is 56 wide at the top and about 62.2 at the
        // foot. The slope ends 38.6 above the bottom and a tongue is 31.1 long, which leaves some
        // 7.5 below it.
        float top = area.Width * .9f / Stripes,
            foot = area.Width / Stripes,
            slope = area.Bottom - foot * .62f;
        void Tongues(float down, Func<int, SKColor> color)
        {
            for (int i = 0; i < Stripes; i++)
            {
                float left = area.Left + i * foot;
                using var cloth = Brush.Fill(color(i));
                canvas.Shape(cloth, path =>
                {
                    path.MoveTo(area.MidX + (i - Stripes / 2f) * top, area.Top);
                    path.LineTo(area.MidX + (i + 1 - Stripes / 2f) * top, area.Top);
                    path.LineTo(left + foot, slope + down);
                    // Runs from the right end through the lowest point to the left end, so it
                    // joins the line before it, and Close draws the left edge.
                    path.ArcTo(new SKRect(left, slope + down - foot / 2, left + foot, slope + down + foot / 2), 0, 180, false);
                    path.Close();
                });
            }
        }
        // The same shape, 10 lower, must come before the stripes, or it would darken them.
        Tongues(10, _ => Ink.Dark.Faint(.22f));
        Tongues(0, i => i % 2 == 0 ? Glaze.Base : SKColors.White);
        using var light = Brush.Down(area.Top, slope, SKColors.White.Faint(.34f), SKColors.White.Faint(0));
        using var sheet = Brush.Fill(light);
        canvas.Shape(sheet, path =>
            path.AddPoly(
                [
                    new(area.MidX - Stripes / 2f * top, area.Top),
                    new(area.MidX + Stripes / 2f * top, area.Top),
                    new(area.Right, slope),
                    new(area.Left, slope),
                ],
                true
            )
        );
        canvas.Box(new SKRect(area.Left, slope - 3, area.Right, slope + 3), 0, Ink.Dark.Faint(.1f));
    }
}
