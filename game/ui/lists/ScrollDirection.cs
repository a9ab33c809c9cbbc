namespace Mercavia;

/// <summary>Ways in which the rows of a list move: up to what follows, down to what came before.</summary>
[Flags]
public enum ScrollDirection
{
    None = 1,
    Left = 2,
    Right = 4,
    Up = 8,
    Down = 16,
}
