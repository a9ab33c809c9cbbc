using System.Numerics;

namespace Mercavia.Engine;

// What pointers do to a scroll view.
public partial class ScrollView : IDragReady, IDragBegin, IDrag, IDragEnd, IScroll
{
    Vector2 _pointerStart;
    int? _finger;

    /// <summary>A pointer holds the content.</summary>
    protected bool Dragging => _finger != null;

    /// <summary>Where the content stood when the drag began.</summary>
    protected Vector2 ContentStart { get; set; }

    public virtual void OnDragReady(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            StopMovement();
    }

    public virtual void OnDragBegin(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || Dragging || Content == null || !View.TryToLocal(e.World, out var point))
            return;
        _finger = e.Finger;
        _pointerStart = point;
        ContentStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (e.Finger != _finger || Content == null || !View.TryToLocal(e.World, out var point))
            return;
        UpdateBounds();
        var position = ContentStart + point - _pointerStart;
        var overshoot = Overshoot(position - Content.AnchoredPosition);
        position += overshoot;
        if (Movement == ScrollMovement.Elastic)
            position -= new Vector2(Rubber(overshoot.X, View.Width), Rubber(overshoot.Y, View.Height));
        SetContentPosition(position);
    }

    public virtual void OnDragEnd(PointerEvent e)
    {
        if (e.Finger == _finger)
            _finger = null;
    }

    public virtual void OnScroll(PointerEvent e)
    {
        // What fits needs no wheel; the list that it lies in may.
        if ((!Horizontal || Hidden(0) <= Least) && (!Vertical || Hidden(1) <= Least))
        {
            if (Object.Parent is { } above)
                World.Pointers.SendUp(above, PointerKind.Scroll, e);
            return;
        }
        var turned = e.Wheel * WheelStep;
        // One wheel serves a list that lies on its side too.
        if (!Vertical && turned.X == 0)
            turned.X = -turned.Y;
        Velocity = Vector2.Zero;
        _wheel -= turned;
    }
}
