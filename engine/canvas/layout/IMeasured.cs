namespace Mercavia.Engine;

/// <summary>
/// A component that knows how large its contents are: texts, images, layouts. Whenever the answer changes, it marks its rectangle
/// with <see cref="Layout.Mark"/>.
/// </summary>
public interface IMeasured
{
    /// <summary>
    /// What it wants of an axis now; null when it has no wish. Widths are settled before heights are asked, so a height may depend on
    /// the rectangle's width.
    /// </summary>
    Extent? Measure(Axis axis);
}

/// <summary>
/// A wish for the width or height of a rectangle, in units. Flexible parts share what is left over in proportion to
/// <paramref name="Flexible"/>; 0 takes nothing of it.
/// </summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0);
