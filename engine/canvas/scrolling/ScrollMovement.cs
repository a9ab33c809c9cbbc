namespace Mercavia.Engine;

/// <summary>What a scroll view does at the ends of its content.</summary>
public enum ScrollMovement
{
    /// <summary>Scrolls on into the void.</summary>
    Unrestricted = 0,

    /// <summary>Gives way and springs back.</summary>
    Elastic = 1,

    /// <summary>Stops.</summary>
    Clamped = 2,
}

/// <summary>What a scroll view does with a scrollbar when all its content is in view.</summary>
public enum ScrollbarVisibility
{
    Permanent = 0,
    AutoHide = 1,
    AutoHideAndExpandViewport = 2,
}
