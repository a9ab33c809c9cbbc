using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A copy of the letters below them, which gives them an edge: dark under white letters, pale under dark ones.</summary>
public readonly record struct TextRelief(SKColor Color, float Down = 2);

/// <summary>A line round the letters, for words on a busy picture. Its lower edge can be made thicker.</summary>
public readonly record struct TextOutline(SKColor Color, float Width, float Down = 0);

/// <summary>What letters are painted with.</summary>
/// <param name="Gradient">Makes the paint for a text's area; null paints in one colour.</param>
readonly record struct LetterColors(
    SKColor Color,
    TextRelief? Relief = null,
    TextOutline? Outline = null,
    Func<SKRect, SKShader>? Gradient = null
)
{
    /// <summary>How far the colours reach out of the letters.</summary>
    public float Reach => Math.Max(Outline is { } line ? line.Width + line.Down : 0, Math.Abs(Relief?.Down ?? 0));

    /// <summary>Draws a text into an area; shares tell how much of the free room lies left of it and above it.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint, TextLayout text, SKRect area, float shareX, float shareY)
    {
        float y = area.Top + (area.Height - text.Height) * shareY,
            alpha = Color.Alpha / 255f;
        bool together = alpha < 1 && (Relief != null || Outline != null);
        if (together)
        {
            // Or the copies would show through the letters.
            paint.Color = SKColors.White.WithAlpha(Color.Alpha);
            canvas.SaveLayer(paint);
            alpha = 1;
        }
        if (Outline is { } line)
            for (float down = line.Down; down >= 0; down--)
                Pass(canvas, paint, text, area, shareX, y + down, line.Color, 1, own: false, line.Width * 2);
        if (Relief is { } relief)
            Pass(canvas, paint, text, area, shareX, y + relief.Down * text.Scale, relief.Color, 1, own: false);
        if (Gradient == null)
            Pass(canvas, paint, text, area, shareX, y, Color.WithAlpha(255), alpha, own: true);
        else
        {
            using var shader = paint.Shader = Gradient(area);
            Pass(canvas, paint, text, area, shareX, y, SKColors.White, alpha, own: false);
            paint.Shader = null;
        }
        if (together)
            canvas.Restore();
    }

    static void Pass(
        SKCanvas canvas,
        SKPaint paint,
        TextLayout text,
        SKRect area,
        float shareX,
        float y,
        SKColor color,
        float alpha,
        bool own,
        float line = 0
    )
    {
        foreach (var run in text.Runs)
        {
            var ink = own && run.Mark.Color is { } marked ? marked : color;
            paint.Color = ink.WithAlpha(Share(ink.Alpha / 255f * alpha));
            paint.StrokeWidth = run.Thicker + line;
            paint.Style = paint.StrokeWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            canvas.DrawText(run.Letters, area.Left + (area.Width - text.Lines[run.Line].Width) * shareX, y + run.Baseline, paint);
        }
    }

    static byte Share(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + .5f);
}
