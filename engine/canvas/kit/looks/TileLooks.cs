using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The lower part of a tile that can be pressed: its shadow and its edge.</summary>
sealed record TileBodyLook(Glaze Glaze, float Radius, float Edge, bool Pressed, bool Shadow) : Look
{
    public override float Reach => Shadow ? Edge + 4 + 3 * Engine.Shadow.Tile.Blur : 0;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        if (Shadow)
            canvas.Shadow(area, Radius, Pressed ? Engine.Shadow.Pressed : Engine.Shadow.Tile with { Down = Edge + 4 });
        // Face and body are rounded to pixels apart: at rest nothing of the body may look out above the face.
        canvas.Box(Pressed ? area : area with { Top = area.Top + 2 }, Radius, Glaze.Edge);
    }
}

/// <summary>The face of a tile that can be pressed, which moves on the body.</summary>
sealed record TileFaceLook(Glaze Glaze, float Radius, bool Pressed, bool Gloss, float Ornament) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.TileFace(area, Glaze, Radius, Pressed, Gloss);
        if (Ornament > 0)
            canvas.Pattern(area, Radius, Engine.Ornament.Tiles, .8f, Ornament);
    }
}

/// <summary>A golden line round what is chosen.</summary>
sealed record RimLook(float Radius) : Look
{
    public override float Reach => 6;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        using var line = Brush.Stroke(SKColors.White, 5);
        using var gold = line.Shader = Brush.Down(area.Top, area.Bottom, Glaze.Sun.Light, Glaze.Sun.Base);
        canvas.DrawRoundRect(area.Grown(2.5f), Radius + 2.5f, Radius + 2.5f, line);
    }
}

/// <summary>The ring round what keys and gamepads speak to, or the light around it. Nothing of it lies on the thing itself.</summary>
sealed record FocusLook(float Radius, bool Glow) : Look
{
    public override float Reach => FocusRing.Distance + (Glow ? 8 + 27 : 5);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float radius = Math.Min(Radius, area.Height / 2);
        if (!Glow)
        {
            canvas.FocusRing(area, radius);
            return;
        }
        using (var inside = new SKRoundRect(area, radius))
            canvas.ClipRoundRect(inside, SKClipOperation.Difference, antialias: true);
        canvas.FocusGlow(area, radius);
    }
}
