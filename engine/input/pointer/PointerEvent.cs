using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// What one pointer is doing. From a press to its release all events share one object, which always tells the present; keep values,
/// not the object.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>Which finger; the mouse is <see cref="Touches.MouseFinger"/>.</summary>
    public int Finger { get; init; }

    public PointerButton Button { get; init; }

    /// <summary>Pixels from the window's upper left corner.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The same point in the world, where rectangles and the board lie.</summary>
    public Vector2 World { get; set; }

    /// <summary>Pixels moved since the last frame, y down.</summary>
    public Vector2 Moved { get; set; }

    /// <summary>Where the press began, in pixels.</summary>
    public Vector2 PressPosition { get; set; }

    /// <summary>The topmost element under the pointer.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>What took the press; null once the press became the drag of something else.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>What would be dragged, or is.</summary>
    public SceneObject? Dragged { get; set; }

    public bool Dragging { get; set; }

    /// <summary>Set in <see cref="IDragReady"/>, dragging begins with the first movement instead of after a few pixels.</summary>
    public bool DragsAtOnce { get; set; }

    /// <summary>1 for a click, 2 for the second of a double click, and so on.</summary>
    public int Clicks { get; set; } = 1;

    /// <summary>When the first of a row of clicks at this place was pressed, in the clock's real time: somebody taps there on and on.</summary>
    public double RowBegan { get; init; }

    /// <summary>It belongs to a double click that something else took first.</summary>
    public bool IsStray { get; set; }

    /// <summary>Notches of the wheel; up and right are positive.</summary>
    public Vector2 Wheel { get; set; }
}
