using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a player's colour looks wherever it shows: his glaze, and a sign beside it so that colour is never the only mark.</summary>
public static class PlayerColorExtensions
{
    static readonly Glaze[] Glazes =
    [
        Engine.Glaze.Parse("#6F9BFF", "#2A5FEA", "#183A9E", "#FFFFFF"),
        Engine.Glaze.Parse("#A6E4FF", "#4DBDF6", "#1B78B4", "#0A3358"),
        Engine.Glaze.Parse("#78DB88", "#1F9C50", "#0F6136", "#FFFFFF"),
        Engine.Glaze.Parse("#FF7C7C", "#E0303F", "#951728", "#FFFFFF"),
        Engine.Glaze.Parse("#FFC0CC", "#FF8AA6", "#C2466A", "#650F30"),
        Engine.Glaze.Parse("#FFE480", "#F9BB0C", "#AE7100", "#4F2B00"),
    ];

    static readonly Picture[] Signs =
    [
        Symbol.AnchorSimpleFill,
        Symbol.SailboatFill,
        Symbol.CloverFill,
        Symbol.FireFill,
        Symbol.FlowerFill,
        Symbol.SunFill,
    ];

    /// <summary>Every colour that a seat can have, without nobody's.</summary>
    public static IReadOnlyList<PlayerColor> All { get; } =
    [PlayerColor.Blue, PlayerColor.Blue2, PlayerColor.Green, PlayerColor.Red, PlayerColor.Red2, PlayerColor.Yellow];

    /// <summary>Grey for nobody's colour.</summary>
    public static Glaze Glaze(this PlayerColor color) => Glazes.ElementAtOrDefault((int)color) ?? Engine.Glaze.Slate;

    /// <summary>A sign of one colour; none for nobody's.</summary>
    public static Picture Sign(this PlayerColor color) => Signs.ElementAtOrDefault((int)color);
}
