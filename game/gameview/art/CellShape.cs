using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Measures of the board's cells, in hundredths of a unit of the world: a pixel on a screen 1080 high. Every cell is drawn with its
/// middle at 0.
/// </summary>
static class CellShape
{
    /// <summary>Units of the world for one unit of drawing.</summary>
    public const float Unit = .01f;

    public const float Width = 92,
        Depth = 143,
        Thickness = 27,
        Radius = 10;

    /// <summary>What stays free between neighbours, on each side.</summary>
    public const float Gap = 1.6f;

    /// <summary>A side of the board of 32 cells, corners included.</summary>
    public const float SideLength = 7 * Width + 2 * Depth;

    public static float WidthOf(bool corner) => corner ? Depth : Width;

    /// <summary>The space of a cell: 0 is its left corner, the middle of its top lies at 0, 0 on paper.</summary>
    public static Iso Frame(float width, bool mirrored = false)
    {
        var middle = new Iso(0, 0, mirrored).P(width / 2, Depth / 2);
        return new Iso(-middle.X, -middle.Y, mirrored);
    }

    /// <summary>The four corners: left, near, right, far.</summary>
    public static SKPoint[] Corners(float width)
    {
        var f = Frame(width);
        return [f.P(0, 0), f.P(width, 0), f.P(width, Depth), f.P(0, Depth)];
    }

    /// <summary>The cell's top on the ground, as <see cref="Iso.Ground"/> sees it, a little smaller when asked for.</summary>
    public static SKRect Top(float width, float inset = Gap) => new SKRect(0, -Depth, width, 0).Grown(-inset);
}
