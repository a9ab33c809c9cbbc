using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Something that is drawn. Everything in a world stands in one order: sorting layer, order in the layer, distance, place in the tree.
/// What lies on a canvas takes layer and order from that canvas (see <see cref="Graphic"/>).
/// <para>A picture is painted once and then kept in pixels at the size it is shown, until <see cref="Repaint"/>: costly painting is
/// fine, a change that isn't told stays unseen.</para>
/// </summary>
public abstract class Renderer : Component
{
    string _layer = Drawing.DefaultLayer;
    int _order;

    internal Shown? Showing { get; set; }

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

    /// <summary>It may appear or change some frames late, so that none has to wait until its picture is painted.</summary>
    public virtual bool CanWait { get; set; }

    /// <summary>What the picture covers: pivot at 0, y down. Nothing is drawn while all of it is out of sight.</summary>
    public abstract SKRect Bounds { get; }

    /// <summary>Draws with the pivot at 0, x to the right and y down. Opacity comes from the groups above.</summary>
    public abstract void Paint(SKCanvas canvas, float opacity);

    /// <summary>Fades the finished picture, so that a change costs no painting; tell it with <see cref="Drawing.Changed()"/>.</summary>
    protected internal virtual float Fade => 1;

    /// <summary>How the picture joins what lies behind it.</summary>
    protected internal virtual SKBlendMode Blending => SKBlendMode.SrcOver;

    /// <summary>Drawn at twice its size and shrunk: for pictures of many small faces, whose edges would show where they meet.</summary>
    protected internal virtual bool Fine => false;

    /// <summary>
    /// What the picture depends on, when others may look just the same: renderers with equal values share one kept picture.
    /// Null for a picture of its own.
    /// </summary>
    protected internal virtual object? Likeness => null;

    /// <summary>The picture is no longer what it was. Moving, turning and scaling need no call.</summary>
    protected void Repaint()
    {
        if (ActiveAndEnabled)
            World.Drawing.Changed(this);
    }

    protected override void OnEnable() => World.Drawing.Add(this);

    protected override void OnDisable() => World.Drawing.Remove(this);
}
