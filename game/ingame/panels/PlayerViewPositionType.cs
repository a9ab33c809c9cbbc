namespace Mercavia;

/// <summary>The corner of the screen in which a player's panel stands.</summary>
public enum PlayerViewPositionType
{
    Undefined = 0,
    BottomRight = 1,
    BottomLeft = 2,
    TopLeft = 3,
    TopRight = 4,
}
