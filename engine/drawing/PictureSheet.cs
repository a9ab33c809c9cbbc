using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Small pictures side by side on one sheet, from which the graphics processor draws many at once. A picture comes onto it when it has
/// shown for a while: numbers that count would fill it in a second.
/// </summary>
sealed class PictureSheet(GRContext graphics) : IDisposable
{
    const int Size = 2048,
        Largest = 256;

    /// <summary>Frames for which a picture has to show.</summary>
    const int While = 30;

    /// <summary>Fewer are drawn as fast one by one.</summary>
    const int Few = 3;

    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest, SKMipmapMode.None);

    readonly SKSurface _surface = SKSurface.Create(graphics, true, new SKImageInfo(Size, Size));
    readonly Dictionary<Tile, SKPointI> _places = new();
    readonly Dictionary<Tile, int> _newcomers = new();
    readonly SKPaint _paint = new();

    // By their length: the parts of a run, with empty ones at its end.
    readonly Dictionary<int, Run> _runs = new();
    SKImage? _image;
    SKPointI _free;
    int _rowHeight;

    sealed record Run(SKRect[] Parts, SKRotationScaleMatrix[] Moves, SKColor[] Fades);

    /// <summary>Draws pieces in their order, as far as they touch an area.</summary>
    public void Draw(ReadOnlySpan<Piece> pieces, SKCanvas canvas, SKRectI area, SKPaint paint)
    {
        for (int i = 0; i < pieces.Length; )
        {
            int end = i,
                count = 0;
            for (; end < pieces.Length; end++)
                if (pieces[end].Area.IntersectsWith(area))
                {
                    if (!Holds(pieces[end]))
                        break;
                    count++;
                }
            if (count >= Few)
                DrawRun(pieces[i..end], count, canvas, area);
            else
                Piece.Draw(pieces[i..end], canvas, area, paint);
            // What isn't on the sheet, up to the next one that is; opacity groups stay whole.
            for (i = end; end < pieces.Length && (!pieces[end].Area.IntersectsWith(area) || !Holds(pieces[end])); end++) { }
            Piece.Draw(pieces[i..end], canvas, area, paint);
            i = end;
        }
    }

    /// <summary>Takes pictures onto the sheet that have shown long enough.</summary>
    public void Update(ReadOnlySpan<Piece> pieces)
    {
        foreach (ref readonly var piece in pieces)
        {
            var tile = piece.Tile;
            if (!IsPlain(piece) || tile.Area.Width > Largest || tile.Area.Height > Largest || _places.ContainsKey(tile))
                continue;
            int frames = _newcomers[tile] = _newcomers.GetValueOrDefault(tile) + 1;
            if (frames >= While && tile.Image is { } image)
                Add(tile, image);
        }
        if (_newcomers.Count > 2000)
            _newcomers.Clear();
    }

    void Add(Tile tile, SKImage image)
    {
        _newcomers.Remove(tile);
        int width = tile.Area.Width + 1,
            height = tile.Area.Height + 1;
        if (_free.X + width > Size)
            (_free, _rowHeight) = (new SKPointI(0, _free.Y + _rowHeight), 0);
        _image?.Dispose();
        _image = null;
        if (_free.Y + height > Size)
        {
            // Most of those on it are gone by now.
            _places.Clear();
            (_free, _rowHeight) = (default, 0);
            _surface.Canvas.Clear();
        }
        _surface.Canvas.DrawImage(image, _free.X, _free.Y, Exact);
        _places[tile] = _free;
        _free.X += width;
        _rowHeight = Math.Max(_rowHeight, height);
    }

    bool Holds(in Piece piece) => IsPlain(piece) && _places.ContainsKey(piece.Tile);

    static bool IsPlain(in Piece piece) =>
        piece.Whole && piece.Clip == null && piece.Layer == null && piece.Blend == SKBlendMode.SrcOver && piece.Tile.Image != null;

    void DrawRun(ReadOnlySpan<Piece> pieces, int count, SKCanvas canvas, SKRectI area)
    {
        int length = (int)BitOperations.RoundUpToPowerOf2((uint)count);
        if (!_runs.TryGetValue(length, out var run))
            _runs[length] = run = new(new SKRect[length], new SKRotationScaleMatrix[length], new SKColor[length]);
        int next = 0;
        foreach (ref readonly var piece in pieces)
        {
            if (!piece.Area.IntersectsWith(area))
                continue;
            // Of a piece that is cut, only what shows.
            float left = Math.Max(0, piece.Area.Left - piece.Matrix.M31),
                top = Math.Max(0, piece.Area.Top - piece.Matrix.M32),
                right = Math.Min(piece.Tile.Area.Width, piece.Area.Right - piece.Matrix.M31),
                bottom = Math.Min(piece.Tile.Area.Height, piece.Area.Bottom - piece.Matrix.M32);
            var place = _places[piece.Tile];
            run.Parts[next] = new SKRect(place.X + left, place.Y + top, place.X + right, place.Y + bottom);
            run.Moves[next] = SKRotationScaleMatrix.CreateTranslation(piece.Matrix.M31 + left, piece.Matrix.M32 + top);
            run.Fades[next++] = new SKColor(255, 255, 255, piece.Alpha);
        }
        for (; next < length; next++)
            run.Parts[next] = default;
        canvas.DrawAtlas(_image ??= _surface.Snapshot(), run.Parts, run.Moves, run.Fades, SKBlendMode.Modulate, Exact, _paint);
    }

    public void Dispose()
    {
        _image?.Dispose();
        _surface.Dispose();
        _paint.Dispose();
    }
}
