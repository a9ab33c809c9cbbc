using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Cuts off whatever is drawn below its object outside a shape.</summary>
public abstract class Clip : Component
{
    ClipNode? _node;

    internal ClipNode Node => _node ??= new ClipNode(this);

    internal int Revision { get; private set; }

    /// <summary>A picture that thins out what it doesn't cover; null for a plain shape.</summary>
    internal virtual SKImage? Mask => null;

    /// <summary>Where <see cref="Mask"/> lies: pivot at 0, y down.</summary>
    internal virtual SKRect MaskArea => SKRect.Empty;

    /// <summary>Narrows the canvas to the shape: pivot at 0, y down. May be called by several threads at once while the world stands still.</summary>
    public abstract void Apply(SKCanvas canvas);

    /// <summary>Whether a point of the world lies inside the shape, so that what is cut off can't be hit.</summary>
    public abstract bool Contains(Vector2 world);

    /// <summary>The shape is no longer what it was. Moving, turning, scaling and sizing need no call.</summary>
    protected void Reshape()
    {
        Revision++;
        if (ActiveAndEnabled)
            World.Drawing.Changed();
    }

    protected override void OnEnable() => World.Drawing.OrderChanged();

    protected override void OnDisable() => World.Drawing.OrderChanged();
}
