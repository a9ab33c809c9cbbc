namespace Mercavia.Engine;

/// <summary>Tells in which direction its object was swiped, when the pointer is let go.</summary>
public sealed class SwipeArea : Component, IDragBegin, IDrag, IDragEnd
{
    public SwipeArea() => Swiped = new Signal<SwipeDirection>(this);

    /// <summary>Shorter movements are none, in units of a window 1080 high.</summary>
    public float MinDistance { get; set; } = 40;

    public Signal<SwipeDirection> Swiped { get; }

    void IDragBegin.OnDragBegin(PointerEvent e) { }

    void IDrag.OnDrag(PointerEvent e) { }

    void IDragEnd.OnDragEnd(PointerEvent e)
    {
        var way = (e.Position - e.PressPosition) * (Canvas.ReferenceHeight / World.Screen.Height);
        if (way.Length() < MinDistance)
            return;
        Swiped.Raise(
            MathF.Abs(way.X) >= MathF.Abs(way.Y)
                ? way.X < 0
                    ? SwipeDirection.Left
                    : SwipeDirection.Right
                : way.Y < 0
                    ? SwipeDirection.Up
                    : SwipeDirection.Down
        );
    }
}

public enum SwipeDirection
{
    Left,
    Right,
    Up,
    Down,
}
