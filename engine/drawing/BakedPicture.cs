using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A renderer's picture in pixels, at one size and turn. A large one lies in tiles, of which only those in sight are filled.</summary>
sealed class BakedPicture : IDisposable
{
    const int Single = 768,
        Part = 512;

    readonly SKPicture _picture;
    SKRectI? _seen;
    readonly int _columns,
        _rows;
    readonly int _partWidth,
        _partHeight;

    /// <param name="to">From drawing points to pixels; its offset is a part of a pixel.</param>
    /// <param name="picture">Recorded in those pixels.</param>
    /// <param name="fine">See <see cref="Renderer.Fine"/>.</param>
    public BakedPicture(Matrix3x2 to, SKPicture picture, bool fine)
    {
        Fine = fine;
        To = to;
        Matrix3x2.Invert(to, out var back);
        Back = back;
        _picture = picture;
        var area = SKRectI.Ceiling(picture.CullRect, true);
        Area = area.Width <= 0 || area.Height <= 0 ? SKRectI.Empty : area;
        _columns = Area.Width <= Single ? 1 : (Area.Width + Part - 1) / Part;
        _rows = Area.Height <= Single ? 1 : (Area.Height + Part - 1) / Part;
        _partWidth = _columns == 1 ? Area.Width : Part;
        _partHeight = _rows == 1 ? Area.Height : Part;
        // A picture of nothing has no pixels to fill.
        Tiles = new Tile?[Area.IsEmpty ? 0 : _columns * _rows];
    }

    public bool Fine { get; }

    public Matrix3x2 To { get; }

    /// <summary>From pixels back to drawing points.</summary>
    public Matrix3x2 Back { get; }

    /// <summary>The pixels that the picture covers, measured from the pixel that its pivot lies in.</summary>
    public SKRectI Area { get; }

    /// <summary>The part of <see cref="Area"/> in which there is anything to see; all of it until every tile is filled.</summary>
    public SKRectI Seen
    {
        get
        {
            if (_seen is { } known)
                return known;
            var seen = SKRectI.Empty;
            foreach (var tile in Tiles)
                if (tile?.Image == null)
                    return Area;
                else if (!tile.Seen.IsEmpty)
                    seen = seen.IsEmpty ? tile.Seen : SKRectI.Union(seen, tile.Seen);
            _seen = seen;
            return seen;
        }
    }

    public Tile?[] Tiles { get; }

    /// <summary>What it is a size of; null once it was let go.</summary>
    public KeptPicture? Of { get; set; }

    public long LastUsed { get; set; }

    public SKPicture Picture => _picture;

    /// <summary>The tile at a place of <see cref="Tiles"/>, made when it isn't there; it may still be empty.</summary>
    public Tile this[int index] => Tiles[index] ??= new Tile(AreaOf(index));

    public SKRectI AreaOf(int index)
    {
        int left = Area.Left + index % _columns * _partWidth,
            top = Area.Top + index / _columns * _partHeight;
        return new SKRectI(left, top, Math.Min(left + _partWidth, Area.Right), Math.Min(top + _partHeight, Area.Bottom));
    }

    /// <summary>Whether showing it through this matrix needs no more than moving it.</summary>
    public bool Fits(in Matrix3x2 matrix)
    {
        float near = 2e-4f * (MathF.Abs(To.M11) + MathF.Abs(To.M12) + MathF.Abs(To.M21) + MathF.Abs(To.M22));
        return MathF.Abs(To.M11 - matrix.M11) < near
            && MathF.Abs(To.M12 - matrix.M12) < near
            && MathF.Abs(To.M21 - matrix.M21) < near
            && MathF.Abs(To.M22 - matrix.M22) < near;
    }

    /// <summary>
    /// How little it suits to stand in, stretched, while the size changes; infinite when it is far too coarse or too fine, or mirrored.
    /// </summary>
    public float Unfitness(in Matrix3x2 matrix)
    {
        var stretch = Back * matrix;
        float x = new Vector2(stretch.M11, stretch.M12).Length(),
            y = new Vector2(stretch.M21, stretch.M22).Length(),
            most = Math.Max(x, y);
        return stretch.GetDeterminant() <= 0 || most is > 2.3f or < .3f ? float.PositiveInfinity
            : most > 1 ? most * 2
            : 1 / most;
    }

    /// <summary>A tile was filled. Once all are, nobody needs the recording any more, nor the blurs that Skia keeps for it.</summary>
    public void LetGoOfRecording()
    {
        foreach (var tile in Tiles)
            if (tile?.Image == null)
                return;
        _picture.Dispose();
    }

    public void Dispose()
    {
        // Tiles first: one may be in the middle of being filled.
        foreach (var tile in Tiles)
            tile?.Drop();
        _picture.Dispose();
    }
}
