using Mercavia.Engine;

namespace Mercavia;

/// <summary>What pointers do to a control besides clicking it.</summary>
public interface IUIEventTrigger
{
    event Action<PointerEvent> PointerUp;

    event Action<PointerEvent> PointerDown;

    event Action<PointerEvent> PointerEnter;
}

/// <summary>Tells of pointers over its object, as for a preview that opens while one rests there. What nobody listens to reaches what lies around it.</summary>
public sealed class UIEventTrigger : Component, IUIEventTrigger
{
    PointerEvents Events => Object.GetOrAdd<PointerEvents>();

    public event Action<PointerEvent> PointerUp
    {
        add => Events.Add(PointerKind.Up, value);
        remove => Events.Remove(PointerKind.Up, value);
    }

    public event Action<PointerEvent> PointerDown
    {
        add => Events.Add(PointerKind.Down, value);
        remove => Events.Remove(PointerKind.Down, value);
    }

    public event Action<PointerEvent> PointerEnter
    {
        add => Events.Add(PointerKind.Enter, value);
        remove => Events.Remove(PointerKind.Enter, value);
    }

    public event Action<PointerEvent> PointerExit
    {
        add => Events.Add(PointerKind.Leave, value);
        remove => Events.Remove(PointerKind.Leave, value);
    }

    /// <summary>A pointer has rested on the object for a moment.</summary>
    public event Action<PointerEvent> PointerHover
    {
        add => Events.Add(PointerKind.Hover, value);
        remove => Events.Remove(PointerKind.Hover, value);
    }
}
