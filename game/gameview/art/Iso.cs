using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// The board's space on paper. a runs along the edge that faces the player, from left to right; b runs away from that edge; z goes up.
/// One unit along a or b moves 1 across and 1/2 up or down the screen. Light comes from the upper left: faces to the lower left stand in
/// it, those to the lower right in the shade.
/// </summary>
/// <param name="X">Where a, b and z are 0.</param>
/// <param name="Mirrored">
/// The board's second and fourth side face the lower right. There a runs from right to left, so that a thing is mirrored but its light
/// isn't.
/// </param>
public readonly record struct Iso(float X = 0, float Y = 0, bool Mirrored = false)
{
    float Side => Mirrored ? -1 : 1;

    public SKPoint P(float a, float b, float z = 0) => new(X + Side * (a + b), Y + (a - b) / 2 - z);

    /// <summary>Flat on the ground at height z: x along a, y towards the player.</summary>
    public SKMatrix Ground(float z = 0)
    {
        var o = P(0, 0, z);
        return new SKMatrix(Side, -Side, o.X, .5f, .5f, o.Y, 0, 0, 1);
    }

    /// <summary>Upright on the wall at depth b that faces the player: x along a, y down.</summary>
    public SKMatrix Front(float b)
    {
        var o = P(0, b);
        return new SKMatrix(Side, 0, o.X, .5f, 1, o.Y, 0, 0, 1);
    }

    /// <summary>Upright on the end wall at a, which begins at depth b: x along b, y down.</summary>
    public SKMatrix End(float a, float b)
    {
        var o = P(a, b);
        return new SKMatrix(Side, 0, o.X, -.5f, 1, o.Y, 0, 0, 1);
    }

    /// <summary>The tone of a face to the player.</summary>
    public SKColor FrontTone(SKColor color) => Mirrored ? Shade(color) : color;

    /// <summary>The tone of a face at the end.</summary>
    public SKColor EndTone(SKColor color) => Mirrored ? color : Shade(color);

    static SKColor Shade(SKColor color) => color.Dim(.20f);
}
