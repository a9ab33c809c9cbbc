using System.Globalization;
using System.Numerics;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Mercavia.Engine;

/// <summary>Where a sprite's picture comes from.</summary>
abstract class Artwork
{
    /// <summary>Drawn at twice its size and shrunk.</summary>
    public virtual bool Fine => false;

    /// <summary>Fills the area; a paint may fade and recolour the whole.</summary>
    public abstract void Draw(SKCanvas canvas, SKRect area, SKPaint? paint);

    protected static void Play(SKCanvas canvas, SKPicture picture, SKSize size, SKRect area, SKPaint? paint)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / size.Width, area.Height / size.Height);
        canvas.DrawPicture(picture, paint is { ColorFilter: null, Color.Alpha: 255 } ? null : paint);
        canvas.Restore();
    }
}

sealed class DrawnArtwork(SKSize size, Action<SKCanvas> draw, bool fine) : Artwork
{
    SKPicture? _picture;

    public override bool Fine => fine;

    public override void Draw(SKCanvas canvas, SKRect area, SKPaint? paint)
    {
        if (_picture == null)
        {
            using var recorder = new SKPictureRecorder();
            var all = SKRect.Create(size);
            var pen = recorder.BeginRecording(all);
            pen.ClipRect(all);
            draw(pen);
            _picture = recorder.EndRecording();
        }
        Play(canvas, _picture, size, area, paint);
    }
}

sealed class ImageArtwork(SKImage image, SKRectI part) : Artwork
{
    public override void Draw(SKCanvas canvas, SKRect area, SKPaint? paint) =>
        canvas.DrawImage(image, part, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
}

sealed class SvgArtwork : Artwork
{
    const int Finest = 2048;

    readonly bool _soft;
    string? _text;
    SKPicture? _picture;
    SKImage? _baked;

    public SvgArtwork(string svg)
    {
        _text = svg;
        Size = SizeOf(svg);
        // Blurred glows leave white rims when they are drawn small.
        _soft = svg.Contains("<filter", StringComparison.Ordinal);
    }

    public SKSize Size { get; }

    public override void Draw(SKCanvas canvas, SKRect area, SKPaint? paint)
    {
        if (_text != null)
        {
            using var svg = new SKSvg();
            // A sign without a colour of its own takes the tint of whoever shows it.
            if (svg.FromSvg(_text.Replace("currentColor", "#fff")) is { } read)
            {
                // What the reader made ends with it; a recording of it stays.
                using var recorder = new SKPictureRecorder();
                recorder.BeginRecording(SKRect.Create(Size)).DrawPicture(read);
                _picture = recorder.EndRecording();
            }
            _text = null;
        }
        if (_picture == null)
            return;
        if (!_soft)
        {
            Play(canvas, _picture, Size, area, paint);
            return;
        }
        var matrix = canvas.TotalMatrix;
        float shown = Math.Max(matrix.MapVector(area.Width, 0).Length, matrix.MapVector(0, area.Height).Length);
        var baked = Bake((int)Math.Clamp(BitOperations.RoundUpToPowerOf2((uint)(shown * 3)), 64, Finest));
        canvas.DrawImage(baked, new SKRect(0, 0, baked.Width, baked.Height), area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }

    static SKSize SizeOf(string svg)
    {
        using var reader = XmlReader.Create(new StringReader(svg));
        reader.MoveToContent();
        if (reader.LocalName != "svg")
            throw new InvalidDataException("This is no SVG picture.");
        var box = reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        string? width = box is { Length: 4 } ? box[2] : reader.GetAttribute("width"), height = box is { Length: 4 } ? box[3] : reader.GetAttribute("height");
        return
            float.TryParse(width, CultureInfo.InvariantCulture, out float w) && float.TryParse(height, CultureInfo.InvariantCulture, out float h) && w > 0 && h > 0
            ? new SKSize(w, h)
            : throw new InvalidDataException("An SVG picture needs a size.");
    }

    /// <summary>The picture several times larger than it is shown, kept for the next size that it is good for.</summary>
    SKImage Bake(int longest)
    {
        if (_baked != null && Math.Max(_baked.Width, _baked.Height) >= longest)
            return _baked;
        float scale = longest / Math.Max(Size.Width, Size.Height);
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(Size.Width * scale), (int)MathF.Ceiling(Size.Height * scale)));
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(_picture);
        _baked?.Dispose();
        return _baked = surface.Snapshot();
    }
}
