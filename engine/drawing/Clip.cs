using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Cuts off whatever is drawn below its object outside a shape.</summary>
public abstract class Clip : Component
{
    /// <summary>Narrows the canvas to the shape: pivot at 0, y down.</summary>
    public abstract void Apply(SKCanvas canvas);

    /// <summary>Whether a point of the world lies inside the shape, so that what is cut off can't be hit.</summary>
    public abstract bool Contains(System.Numerics.Vector2 world);

    protected override void OnEnable() => World.Drawing.OrderChanged();

    protected override void OnDisable() => World.Drawing.OrderChanged();
}
