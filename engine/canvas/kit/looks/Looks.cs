using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A glazed tile that doesn't move: a mode, an item, a label in its owner's colour.</summary>
public sealed record TileLook(
    Glaze Glaze,
    float Radius = Radius.Button,
    float Edge = Edge.Button,
    bool Gloss = true,
    bool Shadow = true,
    float Ornament = 0
) : Look
{
    public override float Reach => Shadow ? Edge + 4 + 3 * Engine.Shadow.Tile.Blur : 0;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Tile(area, Glaze, Radius, Edge, shadow: Shadow, gloss: Gloss);
        if (Ornament > 0)
            canvas.Pattern(new SKRect(area.Left, area.Top, area.Right, area.Bottom - Edge), Radius, Engine.Ornament.Tiles, .8f, Ornament);
    }
}

/// <summary>A sheet of paper to read on.</summary>
public sealed record PaperLook(float Radius = Radius.Window, float Shadow = .35f) : Look
{
    public override float Reach => Shadow > 0 ? Engine.Shadow.Window.Reach : 0;

    public override void Draw(SKCanvas canvas, SKRect area) => canvas.Sheet(area, Radius, shadow: Shadow);
}

/// <summary>A hollow in the paper; without a colour it is the paper's own.</summary>
public sealed record HollowLook(float Radius = Radius.Field, SKColor? Ground = null) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area) => canvas.Hollow(area, Math.Min(Radius, area.Height / 2), Ground);
}

/// <summary>A flat plate, with a line round it or a shadow when they are given.</summary>
public sealed record PlateLook(
    SKColor Color,
    float Radius = Radius.Field,
    SKColor? Line = null,
    float LineWidth = 2,
    Shadow? Shadow = null,
    SKColor? Lower = null
) : Look
{
    public override float Reach => Math.Max(Shadow?.Reach ?? 0, LineWidth);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float radius = Math.Min(Radius, area.Height / 2);
        if (Shadow is { } shadow)
            canvas.Shadow(area, radius, shadow);
        if (Lower is { } lower)
            canvas.Box(area, radius, Brush.Down(area.Top, area.Bottom, Color, lower));
        else
            canvas.Box(area, radius, Color);
        if (Line is { } line)
            canvas.Line(area, radius, line, LineWidth);
    }
}

/// <summary>Light that fades from the middle outward.</summary>
public sealed record GlowLook(SKColor Color) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area) =>
        canvas.Glow(area.MidX, area.MidY, Math.Min(area.Width, area.Height) / 2, Color);
}

/// <summary>The ornament alone, over whatever lies below.</summary>
public sealed record OrnamentLook(SKColor Color, float Opacity, float Radius, float Scale = .7f) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area) => canvas.Pattern(area, Radius, Ornament.Tiles, Scale, Opacity, Color);
}
