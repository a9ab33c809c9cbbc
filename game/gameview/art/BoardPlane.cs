using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lets words lie on the ground and stand on walls.</summary>
static class BoardPlane
{
    /// <summary>An object whose children are measured like drawing on that plane, x to the right and y up.</summary>
    /// <param name="plane">A matrix of <see cref="Iso"/>.</param>
    public static SceneObject Lay(SceneObject parent, string name, SKMatrix plane)
    {
        // Objects can't be slanted, but every slant is a turn, a stretch and another turn.
        float a = plane.ScaleX,
            b = -plane.SkewX,
            c = -plane.SkewY,
            d = plane.ScaleY;
        float e = (a + d) / 2,
            f = (a - d) / 2,
            g = (c + b) / 2,
            h = (c - b) / 2;
        float sum = MathF.Sqrt(e * e + h * h),
            difference = MathF.Sqrt(f * f + g * g);
        float first = MathF.Atan2(h, e),
            second = MathF.Atan2(g, f);
        var stretch = parent.AddChild(name);
        stretch.Transform.LocalPosition = new Vector3(plane.TransX, -plane.TransY, 0) * CellShape.Unit;
        stretch.Transform.LocalRotation = Degrees((first + second) / 2);
        stretch.Transform.LocalScale = new Vector3(sum + difference, sum - difference, 1 / CellShape.Unit) * CellShape.Unit;
        var turn = stretch.AddChild("Plane");
        turn.Transform.LocalRotation = Degrees((first - second) / 2);
        return turn;
    }

    /// <summary>A line of words with its middle at a place of a plane, or of any other thing measured in drawing units.</summary>
    public static SceneText Write(
        SceneObject plane,
        float x,
        float y,
        float width,
        float height,
        float size,
        Weight weight,
        string layer = DrawingLayers.GameField
    )
    {
        var text = plane.AddRect("Text").Add<SceneText>();
        text.Rect.Size = new Vector2(width, height);
        text.Rect.AnchoredPosition = new Vector2(x, -y);
        (text.Size, text.Weight, text.Alignment, text.Overflow) = (size, weight, Alignment.Center, Overflow.Shrink);
        (text.Layer, text.TakesHits, text.Tags) = (layer, false, false);
        return text;
    }

    static float Degrees(float radians) => radians * 180 / MathF.PI;
}
