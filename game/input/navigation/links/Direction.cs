using System.Numerics;

namespace Mercavia;

public enum Direction
{
    Up = 0,
    Down = 1,
    Left = 2,
    Right = 3,
}

/// <summary>What the focus is moved with.</summary>
public enum MoveLinkInput
{
    /// <summary>Steps of the left stick.</summary>
    LSS = 0,
    DPad = 1,

    /// <summary>Steps of the right stick.</summary>
    RSS = 2,
}

public static class DirectionExtensions
{
    public static readonly Direction[] All = [Direction.Up, Direction.Down, Direction.Left, Direction.Right];

    /// <summary>A step of one, up and right positive.</summary>
    public static Vector2 Way(this Direction direction) =>
        direction switch
        {
            Direction.Up => Vector2.UnitY,
            Direction.Down => -Vector2.UnitY,
            Direction.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
}
