using SkiaSharp;

namespace Mercavia;

/// <summary>A side of a match as players see it: its name and colour.</summary>
public sealed record Team(LocaleKey NameKey, SKColor TeamColor)
{
    /// <summary>Of everybody who plays for himself.</summary>
    public static Team DefautTeam { get; } = new(LocaleKey.Empty, SKColors.Black);

    public static Team RedTeam { get; } = new("result_2x2_red", new SKColor(171, 22, 77));

    public static Team BlueTeam { get; } = new("result_2x2_blue", new SKColor(12, 95, 154));
}
