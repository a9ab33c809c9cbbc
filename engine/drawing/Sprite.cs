using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// A picture with a size in units and a pivot. It comes from a file, a part of a larger picture or drawing code, and stays sharp at
/// every size when its source is a drawing. One colour signs are white, so that a tint gives them any colour.
/// </summary>
public sealed class Sprite
{
    readonly Artwork _art;
    readonly Artwork? _mirrored;

    internal Sprite(string name, Artwork art, Vector2 size, Vector2 pivot, Artwork? mirrored = null)
    {
        Name = name;
        _art = art;
        _mirrored = mirrored;
        Size = size;
        Pivot = pivot;
    }

    public string Name { get; }

    /// <summary>Width and height in units.</summary>
    public Vector2 Size { get; }

    /// <summary>The point that it is placed by, as shares of its size: 0, 0 lower left; 1, 1 upper right.</summary>
    public Vector2 Pivot { get; }

    internal bool Fine => _art.Fine;

    /// <summary>A photo, say, without anything to see behind it.</summary>
    public bool IsOpaque => _art.IsOpaque;

    /// <summary>What it covers as drawing code sees it: pivot at 0, y down.</summary>
    public SKRect Bounds => SKRect.Create(-Pivot.X * Size.X, (Pivot.Y - 1) * Size.Y, Size.X, Size.Y);

    /// <summary>A sprite out of drawing code, which starts at the upper left corner, y down, and fills the size.</summary>
    /// <param name="fine">It is made of many small faces, whose edges would show where they meet if it weren't drawn larger first.</param>
    public static Sprite Drawn(string name, float width, float height, Action<SKCanvas> draw, Vector2? pivot = null, bool fine = false) =>
        new(name, new DrawnArtwork(new SKSize(width, height), draw, fine), new Vector2(width, height), pivot ?? new Vector2(.5f));

    /// <summary>An SVG picture; its own size counts as units.</summary>
    public static Sprite FromSvg(string name, string svg)
    {
        var art = new SvgArtwork(svg);
        return new Sprite(name, art, new Vector2(art.Size.Width, art.Size.Height), new Vector2(.5f));
    }

    /// <summary>An image or a part of it; a pixel counts as a unit.</summary>
    public static Sprite FromImage(string name, SKImage image, SKRectI? part = null)
    {
        var area = part ?? new SKRectI(0, 0, image.Width, image.Height);
        return new Sprite(name, new ImageArtwork(image, area), new Vector2(area.Width, area.Height), new Vector2(.5f));
    }

    /// <summary>Of a picture from outside: pixels of a side, and of the whole. Good cameras make no more.</summary>
    const int Largest = 8192,
        Most = 25_000_000;

    /// <inheritdoc cref="Assets.Unpack"/>
    internal static Sprite? Decode(string name, byte[] bytes, int longest)
    {
        using var data = SKData.CreateCopy(bytes);
        using var lazy = SKImage.FromEncodedData(data);
        // A few bytes can claim to be a picture that fills the memory.
        if (lazy == null || lazy.Width > Largest || lazy.Height > Largest || (long)lazy.Width * lazy.Height > Most)
            return null;
        // Decoded here: a file that breaks off in the middle shows now, and nothing decodes while a frame is drawn.
        var image = lazy.ToRasterImage(true);
        float scale = (float)longest / Math.Max(lazy.Width, lazy.Height);
        if (image == null || scale >= 1)
            return image == null ? null : FromImage(name, image);
        using (image)
        {
            var size = new SKImageInfo(Math.Max(1, (int)(lazy.Width * scale)), Math.Max(1, (int)(lazy.Height * scale)));
            using var surface = SKSurface.Create(size);
            surface.Canvas.DrawImage(image, size.Rect, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return FromImage(name, surface.Snapshot().ToRasterImage(true));
        }
    }

    internal static Sprite Read(AssetFile file)
    {
        string name = file.Path[(file.Path.LastIndexOf('/') + 1)..];
        if (file.FullName.EndsWith(".svg", StringComparison.Ordinal))
            return FromSvg(name, file.Text());
        // Decoded when it is drawn, side by side with others; a few hundred pictures in full size would fill the memory.
        return FromImage(name, SKImage.FromEncodedData(file.Bytes()) ?? throw new InvalidDataException("The picture is broken."));
    }

    /// <summary>The same picture with another height, its width following.</summary>
    public Sprite Sized(float height) => new(Name, _art, Size * (height / Size.Y), Pivot, _mirrored);

    /// <summary>The same picture with another pivot.</summary>
    public Sprite Pivoted(float x, float y) => new(Name, _art, Size, new Vector2(x, y), _mirrored);

    /// <summary>
    /// The same sprite, which shows another one in its place where it stands mirrored: a drawing of how it looks then, so that its light
    /// comes from the same side and its letters can be read.
    /// </summary>
    public Sprite WithMirrored(Sprite other) => new(Name, _art, Size, Pivot, other._art);

    /// <summary>The picture in pixels.</summary>
    public SKImage ToImage(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        Draw(surface.Canvas, new SKRect(0, 0, width, height));
        return surface.Snapshot();
    }

    /// <summary>Fills an area with the picture.</summary>
    public void Draw(SKCanvas canvas, SKRect area, ColorEffect? effect = null, float opacity = 1)
    {
        if (area.Width <= 0 || area.Height <= 0 || opacity <= 0)
            return;
        if (_mirrored != null && canvas.TotalMatrix is var m && m.ScaleX * m.ScaleY < m.SkewX * m.SkewY)
        {
            canvas.Save();
            canvas.Scale(-1, 1);
            new Sprite(Name, _mirrored, Size, Pivot).Draw(
                canvas,
                new SKRect(-area.Right, area.Top, -area.Left, area.Bottom),
                effect,
                opacity
            );
            canvas.Restore();
            return;
        }
        using var filter = effect?.Filter();
        using var paint = new SKPaint { ColorFilter = filter, Color = SKColors.White.WithAlpha((byte)(Math.Min(opacity, 1) * 255 + .5f)) };
        if (effect?.Mask is not { } mask)
        {
            _art.Draw(canvas, area, paint);
            return;
        }
        canvas.SaveLayer(area, paint);
        _art.Draw(canvas, area, null);
        using (var tint = SKColorFilter.CreateBlendMode(effect.MaskColor, SKBlendMode.Modulate))
        using (var colored = new SKPaint { ColorFilter = tint, BlendMode = SKBlendMode.SrcATop })
        {
            canvas.SaveLayer(area, colored);
            _art.Draw(canvas, area, null);
            using var inside = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.SaveLayer(area, inside);
            mask._art.Draw(canvas, area, null);
            canvas.Restore();
            canvas.Restore();
        }
        canvas.Restore();
    }

    public override string ToString() => Name;
}
