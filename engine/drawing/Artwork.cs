using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Mercavia.Engine;

/// <summary>Where a sprite's picture comes from.</summary>
abstract class Artwork
{
    /// <summary>Drawn at twice its size and shrunk.</summary>
    public virtual bool Fine => false;

    /// <summary>Whether nothing behind it can be seen.</summary>
    public virtual bool IsOpaque => false;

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
    public override bool IsOpaque => image.AlphaType == SKAlphaType.Opaque;

    public override void Draw(SKCanvas canvas, SKRect area, SKPaint? paint) =>
        canvas.DrawImage(image, part, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
}

/// <summary>An SVG drawing without blurred lights, which look wrong when they are drawn small: such art comes as pixels.</summary>
sealed class SvgArtwork : Artwork
{
    string? _text;
    SKPicture? _picture;

    public SvgArtwork(string svg)
    {
        _text = svg;
        Size = SizeOf(svg);
    }

    public SKSize Size { get; }

    public override void Draw(SKCanvas canvas, SKRect area, SKPaint? paint)
    {
        if (_text != null)
        {
            using var recorder = new SKPictureRecorder();
            var pen = recorder.BeginRecording(SKRect.Create(Size));
            // Signs are most of all drawings; the full reader takes a fifth of a second to get going.
            if (!DrawSign(pen, _text))
                DrawAny(pen, _text);
            _picture = recorder.EndRecording();
            _text = null;
        }
        Play(canvas, _picture!, Size, area, paint);
    }

    static XmlReader Open(string svg)
    {
        var reader = XmlReader.Create(new StringReader(svg));
        reader.MoveToContent();
        return reader;
    }

    /// <summary>Draws a sign made of nothing but paths in one colour; false when there is more to it.</summary>
    static bool DrawSign(SKCanvas canvas, string svg)
    {
        var paths = new List<SKPath>();
        using var reader = Open(svg);
        while (reader.Read())
            if (reader.NodeType == XmlNodeType.Element)
            {
                bool plain = reader is { LocalName: "path", AttributeCount: 2 } && reader.GetAttribute("fill") == "currentColor";
                if (!plain || SKPath.ParseSvgPathData(reader.GetAttribute("d")) is not { } path)
                    return false;
                paths.Add(path);
            }
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        foreach (var path in paths)
            using (path)
                canvas.DrawPath(path, paint);
        return true;
    }

    static void DrawAny(SKCanvas canvas, string svg)
    {
        using var reader = new SKSvg();
        // A drawing without colours of its own takes the tint of whoever shows it.
        if (reader.FromSvg(svg.Replace("currentColor", "#fff")) is { } picture)
            canvas.DrawPicture(picture);
    }

    static SKSize SizeOf(string svg)
    {
        using var reader = Open(svg);
        if (reader.LocalName != "svg")
            throw new InvalidDataException("This is no SVG picture.");
        var box = reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        string? width = box is { Length: 4 } ? box[2] : reader.GetAttribute("width"),
            height = box is { Length: 4 } ? box[3] : reader.GetAttribute("height");
        return
            float.TryParse(width, CultureInfo.InvariantCulture, out float w)
            && float.TryParse(height, CultureInfo.InvariantCulture, out float h)
            && w > 0
            && h > 0
            ? new SKSize(w, h)
            : throw new InvalidDataException("An SVG picture needs a size.");
    }
}
