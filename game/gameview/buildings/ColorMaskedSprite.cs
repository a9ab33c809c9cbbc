using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A picture that takes a player's colour, in whole or where a mask says so.</summary>
public sealed class ColorMaskedSprite : Component
{
    public required SpriteRenderer Renderer { get; init; }

    /// <summary>Opaque where the colour goes; null for everywhere.</summary>
    public Sprite? MaskTexture { get; init; }

    public void SetMaskColor(SKColor color)
    {
        if (MaskTexture == null)
            Renderer.Color = color.WithAlpha(Renderer.Color.Alpha);
        else
            Renderer.Effect = (Renderer.Effect ?? new ColorEffect()) with { Mask = MaskTexture, MaskColor = color };
    }
}
