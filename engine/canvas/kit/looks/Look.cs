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

    /// <summary>Whether it is drawn once and copied. Cheap things whose size changes all the time are drawn anew.</summary>
    public virtual bool Bakes => true;

    public abstract void Draw(SKCanvas canvas, SKRect area);
}
