/*
 * Paints a splat from strokes round the middle of the area: nine arms, drops beyond some of them,
 * a thick core over their roots and two white glints on top. Lengths and widths are shares of half
 * the shorter side, so the splat scales with its area.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What is left of something soft that was thrown at somebody.</summary>
public sealed record SplashLook(SKColor Color, int Seed = 3) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        const int Arms = 9;
        // Made anew for each drawing, so the same seed gives the same splat at every repaint.
        var chance = new Random(Seed);
        float size = Math.Min(area.Width, area.Height) / 2;
        float Chance(float from, float to) => size * (from + (to - from) * chance.NextSingle());
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        using (var juice = Brush.Stroke(Color, 0))
        {
            juice.Shader = Brush.Round(-size * .2f, -size * .3f, size * 1.2f, [Color.Lit(.25f), Color, Color.Dim(.18f)]);
            for (int i = 0; i < Arms; i++)
            {
                canvas.Save();
                // Arms are 40 degrees apart and each turns up to 16 further, so neighbours stay
                // between 24 and 56 degrees apart.
                canvas.RotateDegrees(i * 360f / Arms + 16 * chance.NextSingle());
                juice.StrokeWidth = Chance(.22f, .4f);
                float length = Chance(.42f, .78f);
                canvas.DrawLine(0, 0, length, 0, juice);
                // Some of it flies on.
                juice.StrokeWidth = Chance(.08f, .15f);
                // Only even arms throw a drop, but the width above is drawn for all, which keeps
                // the random sequence alike for each arm.
                if (i % 2 == 0)
                    canvas.DrawLine(length + size * .26f, 0, length + size * .3f, 0, juice);
                canvas.Restore();
            }
            juice.StrokeWidth = size * .9f;
            canvas.DrawLine(0, 0, .1f, 0, juice);
        }
        canvas.Circle(-size * .2f, -size * .22f, size * .1f, SKColors.White.Faint(.8f));
        canvas.Circle(-size * .01f, -size * .3f, size * .05f, SKColors.White.Faint(.7f));
        canvas.Restore();
    }
}
