using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads to the left or the right when the player swipes: what he pulls to the right comes from the left.</summary>
public sealed class XAxisSwipeArea : Component, IDragBegin, IDrag, IDragEnd
{
    IEventSource? _left,
        _right;

    /// <summary>Fired by a drag that ends to the right of its beginning.</summary>
    public IEventSource Left => _left ??= new SwipeEventSource("LeftSwipe from " + Object.Name);

    /// <summary>Fired by any other.</summary>
    public IEventSource Right => _right ??= new SwipeEventSource("RightSwipe from " + Object.Name);

    void IDragBegin.OnDragBegin(PointerEvent e) => World.Log.Info($"OnBeginDrag at position: {e.Position}");

    void IDrag.OnDrag(PointerEvent e) { }

    void IDragEnd.OnDragEnd(PointerEvent e)
    {
        World.Log.Info($"OnEndDrag at position: {e.Position}");
        (e.Position.X > e.PressPosition.X ? Left : Right).Invoke();
    }
}
