namespace Mercavia.Engine;

/// <summary>One of the two axes of a rectangle; also the index of its part in a vector.</summary>
public enum Axis
{
    Horizontal = 0,
    Vertical = 1,
}
