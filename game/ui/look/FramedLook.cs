using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Pictures that lie on one another in a white frame with round corners, such as the map of a table and what stands on it.</summary>
public sealed record FramedLook(params IReadOnlyList<Sprite> Layers) : Look
{
    public const float Frame = 5;

    public override float Reach => 20;

    public override bool CanWait => true;

    public bool Equals(FramedLook? other) => base.Equals(other) && Layers.SequenceEqual(other.Layers);

    public override int GetHashCode() => Layers.Aggregate(0, HashCode.Combine);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area, Radius.Button, new Shadow(5, 5, .3f));
        canvas.Box(area, Radius.Button, SKColors.White);
        var inner = area.Grown(-Frame);
        canvas.Inside(inner, Radius.Button - Frame, () =>
        {
            foreach (var layer in Layers)
                layer.Draw(canvas, inner);
        });
    }
}
