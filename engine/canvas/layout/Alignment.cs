namespace Mercavia.Engine;

/// <summary>Where something stands in a larger rectangle.</summary>
public enum Alignment
{
    UpperLeft,
    Upper,
    UpperRight,
    Left,
    Center,
    Right,
    LowerLeft,
    Lower,
    LowerRight,
}

public static class Alignments
{
    /// <summary>The share of the free room that lies before the thing: 0 is left or top, 1 right or bottom.</summary>
    public static float Share(this Alignment alignment, Axis axis) =>
        (axis == Axis.Horizontal ? (int)alignment % 3 : (int)alignment / 3) * .5f;
}
