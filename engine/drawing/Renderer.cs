using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Something that is drawn. Everything in a world stands in one order: sorting layer, order in the layer, distance, place in the tree.
/// What lies on a canvas takes layer and order from that canvas (see <see cref="Graphic"/>).
/// </summary>
public abstract class Renderer : Component
{
    string _layer = Drawing.DefaultLayer;
    int _order;

    public virtual string Layer
    {
        get => _layer;
        set
        {
            if (_layer == value)
                return;
            _layer = value;
            World.Drawing.OrderChanged();
        }
    }

    public virtual int Order
    {
        get => _order;
        set
        {
            if (_order == value)
                return;
            _order = value;
            World.Drawing.OrderChanged();
        }
    }

    /// <summary>What the picture covers: pivot at 0, y down. What lies outside may be missing.</summary>
    public abstract SKRect Bounds { get; }

    /// <summary>Draws with the pivot at 0, x to the right and y down. Opacity comes from the groups above.</summary>
    public abstract void Paint(SKCanvas canvas, float opacity);

    /// <summary>The picture is no longer what it was. Moving, turning and scaling need no call.</summary>
    protected void Repaint()
    {
        if (!Destroyed)
            World.Drawing.Changed(this);
    }

    protected override void OnEnable() => World.Drawing.Add(this);

    protected override void OnDisable() => World.Drawing.Remove(this);
}
