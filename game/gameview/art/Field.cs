using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What glitters on the water.</summary>
enum Ripples
{
    Waves,
    Stars,
}

/// <summary>The water, sand and light round a board: one of the backgrounds that players collect.</summary>
/// <param name="Cream">A turn of cream in the middle, instead of the compass.</param>
sealed record Field(string Name, SKColor SeaMiddle, SKColor SeaEdge, SKColor BasinLight, SKColor BasinDark, SKColor Ground, SKColor Foam, Ripples Ripples, bool Cream)
{
    /// <summary>The first three belong to the three boards, in their order; the others are collected.</summary>
    public static IReadOnlyList<Field> All { get; } =
    [
        Parse("Classic", "#2FB9C9", "#0C5C8E", "#7DE3DC", "#27A9C0", "#F7DFAE", "#E9FFFB"),
        Parse("Fantasy", "#5A4BB8", "#1B1748", "#8C7BF0", "#3B2C92", "#6F63A6", "#8FF3FF", Ripples.Stars),
        Parse("Wonderland", "#FF9DBB", "#B8447E", "#F6C27A", "#B9682F", "#FFF0F6", "#FFF7FB", cream: true),
    ];

    /// <summary>What crosses the water.</summary>
    public IReadOnlyList<string> Boats { get; init; } = ["speedboat", "ship", "sailboat"];

    /// <summary>What paths and plinths in the water are made of.</summary>
    public SKColor Stone => Ground.Lit(.45f);

    static Field Parse(
        string name, string seaMiddle, string seaEdge, string basinLight, string basinDark, string ground, string foam, Ripples ripples = Ripples.Waves,
        bool cream = false) =>
        new(
            name, SKColor.Parse(seaMiddle), SKColor.Parse(seaEdge), SKColor.Parse(basinLight), SKColor.Parse(basinDark), SKColor.Parse(ground),
            SKColor.Parse(foam), ripples, cream);
}
