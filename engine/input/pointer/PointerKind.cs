namespace Mercavia.Engine;

/// <summary>What a pointer can do to an object. Each kind has its interface in this folder.</summary>
public enum PointerKind
{
    Enter,
    Leave,

    /// <summary>Stayed over the object for a while.</summary>
    Hover,
    Down,
    Up,
    Click,

    /// <summary>Pressed something that can be dragged; may still become a click.</summary>
    DragReady,
    DragBegin,
    Drag,
    DragEnd,

    /// <summary>Let go over this object what was dragged here.</summary>
    Drop,
    Scroll,
}

public enum PointerButton
{
    Left,
    Right,
    Middle,
}
