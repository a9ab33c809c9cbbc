namespace Mercavia.Engine;

/// <summary>Radii of corners, in units. Pills take half their height.</summary>
public static class Radius
{
    public const float Tag = 10,
        Field = 16,
        Button = 22,
        Panel = 28,
        Window = 32;
}

/// <summary>How far a thing stands out of the screen: the part of its edge that shows below.</summary>
public static class Edge
{
    public const float Small = 4,
        Button = 6,
        Large = 8;
}

/// <summary>Distances between things, and from the screen's border.</summary>
public static class Space
{
    public const float Hair = 4,
        Tight = 8,
        Small = 12,
        Normal = 16,
        Gutter = 24,
        Wide = 32;

    /// <summary>Margin of every screen.</summary>
    public const float Screen = 28;
}

/// <summary>A soft shadow: how far it falls, how much it blurs (standard deviation), how dark it is.</summary>
public readonly record struct Shadow(float Down, float Blur, float Opacity)
{
    public static readonly Shadow Tile = new(10, 7, .30f),
        Pressed = new(3, 3, .30f),
        Window = new(22, 26, .35f),
        Pill = new(4, 6, .25f),
        Art = new(6, 5, .35f);

    /// <summary>How far it reaches beyond its thing.</summary>
    public float Reach => Down + Blur * 3;
}

/// <summary>Measures of the ring round what has the focus.</summary>
public static class FocusRing
{
    public const float Distance = 6;

    /// <summary>Seconds from one breath to the next.</summary>
    public const float Breath = 1.2f;
}
