namespace Mercavia.Engine;

/// <summary>How a control stands, for whatever draws it. Several may hold at once.</summary>
[Flags]
public enum ControlState
{
    Rest = 0,

    /// <summary>A pointer is over it.</summary>
    Hover = 1,

    /// <summary>Keys and gamepads speak to it.</summary>
    Focused = 2,

    Pressed = 4,

    /// <summary>Chosen or switched on.</summary>
    Selected = 8,

    /// <summary>What it holds can't be accepted.</summary>
    Fault = 16,

    Disabled = 32,
}
