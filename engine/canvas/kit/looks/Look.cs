using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// How a steady thing looks, as a value: equal looks of one size are painted once and shared. A look paints any size, in units, and
/// never changes.
/// </summary>
public abstract record Look
{
    /// <summary>How far it paints beyond its rectangle, for shadows and glows.</summary>
    public virtual float Reach => 0;

    /// <summary>Whether others are likely to look the same. What changes its size all the time is better kept to itself.</summary>
    public virtual bool Shared => true;

    /// <summary>Whether painting it takes so long that it had better appear some frames late than hold them all up.</summary>
    public virtual bool CanWait => false;

    public abstract void Draw(SKCanvas canvas, SKRect area);
}
