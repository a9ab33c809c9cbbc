using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Pixels of a kept picture, or of a part of a large one.</summary>
sealed class Tile(SKRectI area)
{
    /// <summary>Where it lies in the picture, in pixels.</summary>
    public readonly SKRectI Area = area;

    public SKImage? Image;

    /// <summary>Waits to be filled.</summary>
    public bool Asked;

    /// <summary>Hides all behind it.</summary>
    public bool Opaque;

    public int Bytes => Area.Width * Area.Height * 4;

    /// <summary>Turns the recorded picture into pixels. Tiles may do so side by side.</summary>
    public void Fill(BakedPicture picture)
    {
        var info = new SKImageInfo(Area.Width, Area.Height);
        using var surface = SKSurface.Create(info);
        if (picture.Fine)
        {
            using var large = SKSurface.Create(new SKImageInfo(Area.Width * 2, Area.Height * 2));
            large.Canvas.Scale(2);
            large.Canvas.Translate(-Area.Left, -Area.Top);
            large.Canvas.DrawPicture(picture.Picture);
            using var drawn = large.Snapshot();
            surface.Canvas.DrawImage(drawn, new SKRect(0, 0, Area.Width, Area.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        else
        {
            surface.Canvas.Translate(-Area.Left, -Area.Top);
            surface.Canvas.DrawPicture(picture.Picture);
        }
        Image = surface.Snapshot();
        using var pixels = Image.PeekPixels();
        Opaque = IsOpaque(pixels);
        if (!Opaque)
            return;
        // Skia copies instead of mixing only when the image says so itself.
        using var mixed = Image;
        Image = SKImage.FromPixelCopy(info.WithAlphaType(SKAlphaType.Opaque), pixels.GetPixels(), pixels.RowBytes);
    }

    static bool IsOpaque(SKPixmap pixels)
    {
        var words = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        foreach (uint word in words)
            if (word < 0xFF000000)
                return false;
        return true;
    }
}
