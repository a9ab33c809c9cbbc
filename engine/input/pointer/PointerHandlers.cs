namespace Mercavia.Engine;

// A component that implements one of these hears of what pointers do to its object. An event goes to the nearest object, at the point
// or above it in the tree, that takes it. Enter and Leave reach every object from the point up to the top.

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerLeave
{
    void OnPointerLeave(PointerEvent e);
}

public interface IPointerHover
{
    /// <summary>Seconds that a pointer must stay.</summary>
    float HoverDelay => 1;

    void OnPointerHover(PointerEvent e);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>Comes to the object that was pressed, wherever the pointer is let go, and also when the press became a drag.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

public interface IDragReady
{
    void OnDragReady(PointerEvent e);
}

public interface IDragBegin
{
    void OnDragBegin(PointerEvent e);
}

public interface IDrag
{
    void OnDrag(PointerEvent e);
}

public interface IDragEnd
{
    void OnDragEnd(PointerEvent e);
}

public interface IDrop
{
    void OnDrop(PointerEvent e);
}

public interface IScroll
{
    void OnScroll(PointerEvent e);
}
