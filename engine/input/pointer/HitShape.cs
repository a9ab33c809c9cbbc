using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Lets pointers notice a thing of the board: a shape that draws nothing and stands in the drawing order like the sprite that it lies
/// on, so that whatever is drawn over it covers it for pointers too.
/// </summary>
public sealed class HitShape : Renderer, IHitTarget
{
    Vector2[] _corners = [];

    /// <summary>Corners in the object's own points, y up, in either direction.</summary>
    public IReadOnlyList<Vector2> Corners
    {
        get => _corners;
        set => _corners = value.ToArray();
    }

    public bool TakesHits { get; set; } = true;

    public override SKRect Bounds => SKRect.Empty;

    public override void Paint(SKCanvas canvas, float opacity) { }

    /// <summary>Whether a ray from the point crosses the outline an odd number of times.</summary>
    public bool Contains(Vector2 world)
    {
        if (!Transform.TryToLocal(world, out var p))
            return false;
        bool inside = false;
        for (int i = 0, before = _corners.Length - 1; i < _corners.Length; before = i++)
        {
            var (a, b) = (_corners[i], _corners[before]);
            if (a.Y > p.Y != b.Y > p.Y && p.X < a.X + (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside;
    }
}
