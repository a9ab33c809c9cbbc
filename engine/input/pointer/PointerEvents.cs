namespace Mercavia.Engine;

/// <summary>
/// Tells what pointers do to its object, for code that has no component of its own there. It only takes what somebody listens to, so
/// a listener to clicks doesn't keep a list behind it from scrolling.
/// </summary>
public sealed class PointerEvents
    : Component,
        IPointerEnter,
        IPointerLeave,
        IPointerHover,
        IPointerDown,
        IPointerUp,
        IPointerClick,
        IDragReady,
        IDragBegin,
        IDrag,
        IDragEnd,
        IDrop,
        IScroll
{
    readonly Action<PointerEvent>?[] _handlers = new Action<PointerEvent>?[(int)PointerKind.Scroll + 1];

    public void Add(PointerKind kind, Action<PointerEvent> handler) => _handlers[(int)kind] += handler;

    public void Remove(PointerKind kind, Action<PointerEvent> handler) => _handlers[(int)kind] -= handler;

    /// <summary>Takes out every handler of every kind.</summary>
    public void Clear() => Array.Clear(_handlers);

    internal bool Takes(PointerKind kind) => _handlers[(int)kind] != null;

    void Raise(PointerKind kind, PointerEvent e) => _handlers[(int)kind].Raise(World, e);

    void IPointerEnter.OnPointerEnter(PointerEvent e) => Raise(PointerKind.Enter, e);

    void IPointerLeave.OnPointerLeave(PointerEvent e) => Raise(PointerKind.Leave, e);

    void IPointerHover.OnPointerHover(PointerEvent e) => Raise(PointerKind.Hover, e);

    void IPointerDown.OnPointerDown(PointerEvent e) => Raise(PointerKind.Down, e);

    void IPointerUp.OnPointerUp(PointerEvent e) => Raise(PointerKind.Up, e);

    void IPointerClick.OnPointerClick(PointerEvent e) => Raise(PointerKind.Click, e);

    void IDragReady.OnDragReady(PointerEvent e) => Raise(PointerKind.DragReady, e);

    void IDragBegin.OnDragBegin(PointerEvent e) => Raise(PointerKind.DragBegin, e);

    void IDrag.OnDrag(PointerEvent e) => Raise(PointerKind.Drag, e);

    void IDragEnd.OnDragEnd(PointerEvent e) => Raise(PointerKind.DragEnd, e);

    void IDrop.OnDrop(PointerEvent e) => Raise(PointerKind.Drop, e);

    void IScroll.OnScroll(PointerEvent e) => Raise(PointerKind.Scroll, e);
}
