using SkiaSharp;

namespace Mercavia;

/// <summary>How a side of two players is called and coloured.</summary>
public sealed record TeamLook(LocaleKey Name, SKColor Color)
{
    /// <summary>Of everybody who plays for himself.</summary>
    public static TeamLook None { get; } = new(LocaleKey.Empty, SKColors.Black);

    public static TeamLook Red { get; } = new("result_2x2_red", new SKColor(171, 22, 77));

    public static TeamLook Blue { get; } = new("result_2x2_blue", new SKColor(12, 95, 154));

    public static TeamLook Of(PlayerColor color, IDefaultGameModeSettings mode) =>
        (mode.ModeTwoWithTwo, color) switch
        {
            (true, PlayerColor.Red or PlayerColor.Red2) => Red,
            (true, PlayerColor.Blue or PlayerColor.Blue2) => Blue,
            _ => None,
        };
}
