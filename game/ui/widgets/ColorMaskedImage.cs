using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A picture of which a mask tells what takes a colour, such as a seat's.</summary>
public sealed class ColorMaskedImage : Component
{
    ColorEffect _effect = new();

    Image Image => Get<Image>()!;

    public void SetColor(SKColor color) => Image.Effect = _effect = _effect with { MaskColor = color };

    /// <param name="mask">As large as the picture, and opaque where it takes the colour.</param>
    public void SetSprite(Sprite sprite, Sprite mask)
    {
        Image.Sprite = sprite;
        Image.Effect = _effect = _effect with { Mask = mask };
    }
}

/// <summary>Several that always look alike.</summary>
public sealed class ColorMaskedImagesContainer : Component
{
    public IReadOnlyList<ColorMaskedImage> Images { get; set; } = [];

    public void SetColor(SKColor color)
    {
        foreach (var image in Images)
            image.SetColor(color);
    }

    public void SetSprite(Sprite sprite, Sprite mask)
    {
        foreach (var image in Images)
            image.SetSprite(sprite, mask);
    }
}
