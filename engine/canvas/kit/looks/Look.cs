using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// How a steady thing looks, as a value: equal looks of one size are drawn once and shared. A look draws for any size, in units, and
/// never changes.
/// </summary>
public abstract record Look
{
    /// <summary>How far it draws beyond its rectangle, for shadows and glows.</summary>
    public virtual float Reach => 0;

    public abstract void Draw(SKCanvas canvas, SKRect area);
}
