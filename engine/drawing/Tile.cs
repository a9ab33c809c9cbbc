using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Pixels of a kept picture, or of a part of a large one.</summary>
sealed class Tile(SKRectI area)
{
    /// <summary>Where it lies in the picture, in pixels.</summary>
    public readonly SKRectI Area = area;

    readonly Lock _filling = new();
    volatile SKImage? _image;

    /// <summary>Null until it is filled.</summary>
    public SKImage? Image => _image;

    /// <summary>Hides all behind it.</summary>
    public bool Opaque => Core.Width == Area.Width && Core.Height == Area.Height;

    /// <summary>A large part of it that hides all behind it, measured from its own corner: the face of a button without its shadow.</summary>
    public SKRectI Core { get; private set; }

    /// <summary>The part of the picture in which there is anything to see, and a pixel round it for what lies between the pixels.</summary>
    public SKRectI Seen { get; private set; }

    /// <summary>It will be filled by and by.</summary>
    public bool Asked { get; set; }

    /// <summary>It will be filled before the frame is drawn.</summary>
    public bool Urgent { get; set; }

    /// <summary>Nobody needs it any more.</summary>
    public bool Dropped { get; private set; }

    /// <summary>Its pixels are part of the sum of all pictures.</summary>
    public bool Counted { get; set; }

    public int Bytes => Area.Width * Area.Height * 4;

    /// <summary>Turns the recorded picture into pixels, unless another thread has done so.</summary>
    public void Fill(BakedPicture picture)
    {
        lock (_filling)
        {
            if (_image != null || Dropped)
                return;
            var image = Paint(picture);
            using var pixels = image.PeekPixels();
            Core = FindCore(pixels);
            Seen = Opaque ? Area : FindSeen(pixels);
            if (Opaque)
            {
                // Skia copies instead of mixing only when the image says so itself.
                _image = SKImage.FromPixelCopy(image.Info.WithAlphaType(SKAlphaType.Opaque), pixels.GetPixels(), pixels.RowBytes);
                image.Dispose();
            }
            else
                _image = image;
            picture.LetGoOfRecording();
        }
    }

    SKImage Paint(BakedPicture picture)
    {
        using var surface = Ground(Area.Width, Area.Height);
        if (!picture.Fine)
        {
            surface.Canvas.Translate(-Area.Left, -Area.Top);
            surface.Canvas.DrawPicture(picture.Picture);
            return surface.Snapshot();
        }
        using var large = Ground(Area.Width * 2, Area.Height * 2);
        large.Canvas.Scale(2);
        large.Canvas.Translate(-Area.Left, -Area.Top);
        large.Canvas.DrawPicture(picture.Picture);
        using var drawn = large.Snapshot();
        surface.Canvas.DrawImage(
            drawn,
            new SKRect(0, 0, Area.Width, Area.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        return surface.Snapshot();
    }

    static SKSurface Ground(int width, int height)
    {
        var surface = SKSurface.Create(new SKImageInfo(width, height));
        // Fresh memory that is read before it is written costs every thread a pause for each of its pages.
        surface.Canvas.Clear();
        return surface;
    }

    /// <summary>Frees the pixels, for good.</summary>
    public void Drop()
    {
        lock (_filling)
        {
            Dropped = true;
            _image?.Dispose();
            _image = null;
        }
    }

    SKRectI FindSeen(SKPixmap pixels)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        // Asking the pixels for their size is a call into Skia.
        var (width, height) = (Area.Width, Area.Height);
        var seen = new SKRectI(width, height, 0, 0);
        for (int row = 0; row < height; row++)
        {
            var line = all.Slice(row * width, width);
            int left = line.IndexOfAnyExcept(0u);
            if (left < 0)
                continue;
            seen.Left = Math.Min(seen.Left, left);
            seen.Right = Math.Max(seen.Right, line.LastIndexOfAnyExcept(0u) + 1);
            seen.Top = Math.Min(seen.Top, row);
            seen.Bottom = row + 1;
        }
        if (seen.Right == 0)
            return SKRectI.Empty;
        seen.Inflate(1, 1);
        seen.Offset(Area.Location);
        return SKRectI.Intersect(seen, Area);
    }

    SKRectI FindCore(SKPixmap pixels)
    {
        // Colours laid over one another may round off the last bit of opacity.
        const uint Opaque = 0xFE000000;
        const int Step = 16;
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        var (width, height) = (Area.Width, Area.Height);
        if (!all.ContainsAnyInRange(0u, Opaque - 1))
            return new SKRectI(0, 0, width, height);
        var best = SKRectI.Empty;
        // For each column, how many rows down to this one are opaque.
        Span<int> heights = stackalloc int[width / Step];
        heights.Clear();
        for (int row = 0; row < height; row++)
        {
            var line = all.Slice(row * width, heights.Length * Step);
            for (int column = 0; column < heights.Length; column++)
            {
                int clear = line[(column * Step)..].IndexOfAnyInRange(0u, Opaque - 1),
                    end = clear < 0 ? heights.Length : column + clear / Step;
                while (column < end)
                    heights[column++]++;
                if (column < heights.Length)
                    heights[column] = 0;
            }
            if (row % Step != Step - 1)
                continue;
            for (int first = 0; first < heights.Length; first++)
            {
                int high = heights[first];
                for (int last = first; last < heights.Length && (high = Math.Min(high, heights[last])) > 0; last++)
                    if (high * (last + 1 - first) * Step > best.Width * best.Height)
                        best = new SKRectI(first * Step, row + 1 - high, (last + 1) * Step, row + 1);
            }
        }
        return best;
    }
}
