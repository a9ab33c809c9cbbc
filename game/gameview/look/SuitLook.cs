using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The shades of a group of cities. They are pale, so that players' colours stand out on them.</summary>
/// <param name="Top">What the tile is glazed with.</param>
/// <param name="Deep">For bands and headings in the group's colour.</param>
/// <param name="Text">For letters on the tile.</param>
public sealed record SuitLook(SKColor Top, SKColor Deep, SKColor Text)
{
    static readonly SuitLook[] Cities =
    [
        Parse("#FFBC80", "#D9772B", "#7A3A08"),
        Parse("#97CDF8", "#3C87CF", "#16436F"),
        Parse("#C3E07C", "#76A32C", "#3B5A0C"),
        Parse("#CFAEF3", "#8C5BCB", "#4B2882"),
        Parse("#FAE170", "#C79E10", "#624B00"),
        Parse("#FBA9BC", "#D25578", "#82203F"),
        Parse("#8FE0BF", "#2B9B76", "#0B533C"),
        Parse("#A5B1F3", "#5363C4", "#27327F"),
    ];

    static readonly SuitLook Resorts = Parse("#FFE2A3", "#D99A2B", "#7A4A0C") with { Around = Lagoon.Foam },
        Service = Parse("#BFC7D8", "#68728C", "#27395F");

    /// <summary>What its tile lies in where it stands alone: sand can't be told from sand.</summary>
    public SKColor Around { get; private init; } = Top;

    /// <summary>For the band of a window about one of these cities.</summary>
    public Glaze Band => new(Top, Deep, Text, SKColors.White);

    public static SuitLook Of(CellSuit suit) =>
        suit >= CellSuit.Suit1 ? Cities.ElementAtOrDefault((int)suit / 10 - 1) ?? Service
        : suit >= CellSuit.ResortsSuit1 ? Resorts
        : Service;

    static SuitLook Parse(string top, string deep, string text) => new(SKColor.Parse(top), SKColor.Parse(deep), SKColor.Parse(text));
}
