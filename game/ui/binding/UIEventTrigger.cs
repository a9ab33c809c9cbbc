using Mercavia.Engine;

namespace Mercavia;

/// <summary>What pointers do to a control besides clicking it.</summary>
public interface IUIEventTrigger
{
    event Action? PointerUp;

    event Action? PointerDown;

    event Action<PointerEvent>? PointerEnter;
}

/// <summary>Tells of pointers over its object, as for a preview that opens while one rests there.</summary>
public sealed class UIEventTrigger : Component, IUIEventTrigger, IPointerEnter, IPointerLeave, IPointerHover, IPointerDown, IPointerUp
{
    public event Action? PointerUp;

    public event Action? PointerDown;

    public event Action<PointerEvent>? PointerEnter;

    public event Action<PointerEvent>? PointerExit;

    /// <summary>A pointer has rested on the object for <see cref="HoverDelay"/> seconds.</summary>
    public event Action<PointerEvent>? PointerHover;

    public float HoverDelay { get; set; } = 1;

    void IPointerEnter.OnPointerEnter(PointerEvent e) => PointerEnter.Raise(World, e);

    void IPointerLeave.OnPointerLeave(PointerEvent e) => PointerExit.Raise(World, e);

    void IPointerHover.OnPointerHover(PointerEvent e) => PointerHover.Raise(World, e);

    void IPointerDown.OnPointerDown(PointerEvent e) => PointerDown.Raise(World);

    void IPointerUp.OnPointerUp(PointerEvent e) => PointerUp.Raise(World);
}
