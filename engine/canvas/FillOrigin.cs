namespace Mercavia.Engine;

/// <summary>Where an image that shows only in part begins.</summary>
public enum FillOrigin
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Round the middle, from the top to the right.</summary>
    Clockwise,

    /// <summary>Round the middle, from the top to the left.</summary>
    CounterClockwise,
}
