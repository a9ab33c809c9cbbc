using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Only the outline of a thing, such as one that is still to be won.</summary>
public sealed record ShadeLook(Sprite Thing, SKColor Color) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        using var shade = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Color, SKBlendMode.SrcIn) };
        canvas.SaveLayer(shade);
        Thing.Draw(canvas, area);
        canvas.Restore();
    }

    /// <summary>Lets a surface show the outline of a picture, as soon as that is there.</summary>
    public static void Show(Surface surface, Picture picture, SKColor color) =>
        picture.Bring(surface, sprite => surface.Look = sprite == null ? null : new ShadeLook(sprite, color));
}
