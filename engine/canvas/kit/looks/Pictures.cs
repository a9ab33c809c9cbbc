using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A sign of one colour, in any colour, with a copy below it where it stands on a glaze.</summary>
public sealed record SignLook(Sprite Sprite, SKColor Color, TextRelief? Relief = null) : Look
{
    public override float Reach => Math.Abs(Relief?.Down ?? 0);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        if (Relief is { } relief)
            Sprite.Draw(canvas, SKRect.Create(area.Left, area.Top + relief.Down, area.Width, area.Height), ColorEffect.Tint(relief.Color));
        Sprite.Draw(canvas, area, ColorEffect.Tint(Color));
    }
}

/// <summary>A coloured picture with a soft shadow of its own shape.</summary>
public sealed record ArtLook(Sprite Sprite, Shadow? Shadow = null) : Look
{
    public override float Reach => Shadow?.Reach ?? 0;

    public override void Draw(SKCanvas canvas, SKRect area) => canvas.Picture(Sprite, area, Shadow);
}
