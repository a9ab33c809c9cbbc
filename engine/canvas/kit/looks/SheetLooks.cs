using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A sheet of paper with a painted band on top, for a title.</summary>
public sealed record WindowLook(Glaze Band) : Look
{
    public const float BandHeight = 92;

    public override float Reach => Engine.Shadow.Window.Reach;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Sheet(area);
        var band = SKRect.Create(area.Left, area.Top, area.Width, BandHeight);
        canvas.Inside(new SKRect(area.Left, area.Top, area.Right, area.Bottom - Edge.Large), Radius.Window, () =>
        {
            canvas.Box(band, 0, Brush.Down(band.Top, band.Bottom, Band.Light.Mix(Band.Base, .35f), Band.Base));
            canvas.Pattern(band, 0, Ornament.Tiles, .72f, .16f);
            canvas.Box(new SKRect(band.Left, band.Bottom - 5, band.Right, band.Bottom), 0, Band.Base.Dim(.3f));
        });
        canvas.Save();
        canvas.ClipRect(new SKRect(area.Left, area.Top, area.Right, band.Bottom - 10));
        canvas.Line(
            new SKRect(area.Left + 1.5f, area.Top + 1.5f, area.Right - 1.5f, area.Top + BandHeight * 2),
            Radius.Window - 1.5f,
            SKColors.White.Faint(.55f),
            3
        );
        canvas.Restore();
    }
}

/// <summary>The veil between a window and what lies behind it: clearer in the middle.</summary>
public sealed record VeilLook(float Middle = .52f, float Edge = .80f) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        using var shade = Brush.Round(area.MidX, area.MidY, area.Width * .62f, [Ink.Dark.Faint(Middle), Ink.Dark.Faint(Edge)]);
        using var paint = Brush.Fill(shade);
        canvas.DrawRect(area, paint);
    }
}

/// <summary>Calm water, for screens that have no picture of their own.</summary>
public sealed record SeaLook : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        using (
            var water = Brush.Round(
                area.MidX,
                area.Top + area.Height * .48f,
                1250,
                [Lagoon.Foam.Lit(.03f), Lagoon.Shallow.Lit(.06f), Lagoon.Open, Lagoon.Deep],
                [0, .32f, .68f, 1]
            )
        )
        using (var paint = Brush.Fill(water))
            canvas.DrawRect(area, paint);
        // The sun stands over the upper left corner.
        canvas.Glow(area.Left + 260, area.Top - 160, 1000, SKColors.White.Faint(.55f));
        var chance = new Random(11);
        using (var ripple = Brush.Stroke(SKColors.White, 3))
            for (int i = 0; i < 70; i++)
            {
                float x = area.Left + chance.NextSingle() * area.Width,
                    y = area.Top + chance.NextSingle() * area.Height,
                    length = 12 + chance.NextSingle() * 18;
                ripple.Color = SKColors.White.Faint(.08f + .16f * chance.NextSingle());
                canvas.DrawLine(x - length, y, x + length, y, ripple);
                canvas.DrawLine(x - length * .2f, y + 8, x + length * 1.3f, y + 8, ripple);
            }
        canvas.Pattern(area, 0, Ornament.Tiles, 2.1f, .05f, tilted: true);
    }
}

/// <summary>A bubble of ink with an arrow on its lower edge, or on its upper one.</summary>
/// <param name="ArrowAt">Distance of the arrow's tip from the left edge.</param>
public sealed record BubbleLook(float ArrowAt, bool Up, SKColor? Color = null) : Look
{
    public override float Reach => 40;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        var color = Color ?? Ink.Dark;
        canvas.Shadow(area, Radius.Field, new Shadow(8, 10, .35f));
        using var fill = Brush.Fill(color);
        float edge = Up ? area.Top + 2 : area.Bottom - 2,
            tip = Up ? area.Top - 14 : area.Bottom + 14,
            x = area.Left + ArrowAt;
        canvas.Shape(fill, path =>
        {
            path.MoveTo(x - 16, edge);
            path.LineTo(x, tip);
            path.LineTo(x + 16, edge);
            path.Close();
        });
        canvas.Box(area, Radius.Field, color);
    }
}

/// <summary>The filled part of a bar. Its length changes all the time.</summary>
public sealed record BarLook(Glaze Glaze, bool Shine = true) : Look
{
    public override bool Shared => false;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float height = area.Height;
        if (area.Width < height)
            area.Right = area.Left + height;
        canvas.Box(area, height / 2, Brush.Down(area.Top, area.Bottom, Glaze.Light, Glaze.Base));
        if (Shine)
            canvas.Box(
                new SKRect(area.Left + height * .35f, area.Top + height * .083f, area.Right - height * .35f, area.Top + height * .3f),
                height * .11f,
                SKColors.White.Faint(.5f)
            );
    }
}

/// <summary>A field to write in, with a line round it while it has the focus or a fault.</summary>
public sealed record FieldLook(SKColor Ground, SKColor Line) : Look
{
    public override float Reach => 5;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        if (Line.Alpha > 0)
            canvas.Line(area.Grown(2), Radius.Field + 2, Line, 4);
        canvas.Hollow(area, Radius.Field, Ground);
    }
}
