using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A renderer that shows, and how it looked in the frame drawn last.</summary>
sealed class Shown(Renderer renderer) : DrawingOrder.Member
{
    public Renderer Renderer { get; } = renderer;

    public ClipNode? Clip;
    public Fading? Fading;

    /// <summary>The place among all others when the order was found last; a smaller one than theirs means that it has come forward.</summary>
    public int Rank = -1;

    public KeptPicture? Kept;

    /// <summary>The renderer has something new to show.</summary>
    public bool Stale = true;

    public Look Last;

    /// <summary>The pixels in which it could be seen, in the frame drawn last.</summary>
    public SKRectI Room;

    /// <summary>As long as nothing changes, it looks as in the frame drawn last.</summary>
    public bool Settled;

    /// <summary>From drawing points to the screen, in the frame drawn last.</summary>
    public Matrix3x2 Matrix;

    /// <summary>Everything that makes a renderer look as it does.</summary>
    /// <param name="Matrix">From the kept pixels to the screen.</param>
    /// <param name="Layer">Opacity of the layer that it fades with.</param>
    /// <param name="Clip">Version of the shapes that cut it.</param>
    /// <param name="Whole">The matrix only moves by whole pixels.</param>
    /// <param name="Area">The pixels that it covers; empty when it isn't to be seen.</param>
    public readonly record struct Look(BakedPicture? Baked, Matrix3x2 Matrix, byte Alpha, byte Layer, int Clip, bool Whole, SKRectI Area);
}
