/*
 * Sets sprites, colours and opacity on widgets that may be missing: a null receiver is skipped, so
 * callers needn't check. The combined methods and the clearing ones go through the plain setters,
 * which hold the null checks. Multiply stands apart, as it touches no widget and only works out a
 * new colour.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

// Pictures and colours.
public static partial class UIExtensions
{
    public static void SetSprite(this Image? image, Sprite? sprite) => image?.Sprite = sprite;

    public static void SetSprite(this SpriteRenderer? renderer, Sprite? sprite) => renderer?.Sprite = sprite;

    /// <summary>
    /// Takes away the sprite only; colour and size aren't touched.
    /// </summary>
    public static void Clear(this Image? image) => image.SetSprite(null);

    public static void Clear(this SpriteRenderer? renderer) => renderer.SetSprite(null);

    public static void SetSpriteWithNativeSize(this Image? image, Sprite? sprite)
    {
        // The sprite goes first, because the native size is taken from the sprite the image holds;
        // the other way round it would get the size of the previous one.
        image.SetSprite(sprite);
        image?.SetNativeSize();
    }

    /// <summary>Shows another picture in place of the image's own, until <see cref="ClearOverride"/>.</summary>
    public static void OverrideSprite(this Image? image, Sprite? sprite) => image?.OverrideSprite = sprite;

    /// <summary>
    /// Overriding with null leaves Sprite alone, so the image's own picture is there to be shown
    /// again.
    /// </summary>
    public static void ClearOverride(this Image? image) => image.OverrideSprite(null);

    public static void SetSpriteAndColor(this Image? image, Sprite? sprite, SKColor color)
    {
        image.SetSprite(sprite);
        image.SetColor(color);
    }

    public static void SetColor(this Graphic? graphic, SKColor color) => graphic?.Color = color;

    public static void SetColor(this SpriteRenderer? renderer, SKColor color) => renderer?.Color = color;

    /// <summary>Colours the picture that stands for a control.</summary>
    public static void SetColor(this Selectable? selectable, SKColor color) => selectable?.Target.SetColor(color);

    public static void SetCaptionColor(this Dropdown? dropdown, SKColor color) => dropdown?.Caption.SetColor(color);

    /// <param name="alpha">0 shows nothing, 1 everything.</param>
    public static void SetTransparency(this Graphic? graphic, float alpha) => graphic?.Color = graphic.Color.Faint(alpha);

    public static void MakeVisible(this Graphic? graphic) => graphic.SetTransparency(1);

    public static void MakeTransparent(this Graphic? graphic) => graphic.SetTransparency(0);

    /// <summary>The colour with another brightness and the same opacity.</summary>
    public static SKColor Multiply(this SKColor color, float multiplier)
    {
        // The cast cuts off decimals, so adding a half first rounds to the nearest: 101 times 0.5
        // is 50.5, becomes 51 and stays 51. The clamp has to come before the cast, as a byte can't
        // hold the 300 that 200 times 1.5 gives; it ends at 255.
        byte Part(byte part) => (byte)Math.Clamp(part * multiplier + .5f, 0, 255);
        return new SKColor(Part(color.Red), Part(color.Green), Part(color.Blue), color.Alpha);
    }
}
