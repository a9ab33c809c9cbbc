using Mercavia.Engine;

namespace Mercavia;

public enum State
{
    Active = 0,
    NotActive = 1,
}

/// <summary>Anything that can have the focus of gamepads: an element, a map of elements, the board.</summary>
public interface IActivatableNavigation
{
    /// <summary>The component itself: its name, place and world.</summary>
    Component Mono { get; }

    bool IsActive { get; }

    event Action<bool>? ActivityChanged;

    void SetActive();

    void SetNotActive();

    /// <summary>Null for the board.</summary>
    NavigationMap? GetNavMap();
}
