using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Pictures and shades in the colours of seats.</summary>
public interface IColorsConfig
{
    /// <summary>Name of the picture that a group has in a colour.</summary>
    /// <exception cref="KeyNotFoundException">The group has none in it.</exception>
    string GetSpriteByGroupAndColor(string group, PlayerColor color);

    /// <param name="color">None is nobody's colour.</param>
    SKColor GetDarkColor(PlayerColor? color);

    /// <inheritdoc cref="GetDarkColor"/>
    SKColor GetLightColor(PlayerColor? color);
}

/// <summary>Seats have the colours of <see cref="PlayerColorExtensions"/> unless there is a set of their own here.</summary>
public sealed class ColorsConfig : Asset, IColorsConfig
{
    sealed record SpriteColor(PlayerColor Color, string SpriteName, string Group = "border");

    sealed record ColorSet(PlayerColor Color, SKColor Dark, SKColor Light);

    readonly List<SpriteColor> _spriteColors = [];
    readonly List<ColorSet> _colorSets = [];

    public string GetSpriteByGroupAndColor(string group, PlayerColor color) =>
        _spriteColors.Find(sprite => sprite.Group == group && sprite.Color == color)?.SpriteName
        ?? throw new KeyNotFoundException($"Key not found group:{group} plColor:{color}");

    public SKColor GetDarkColor(PlayerColor? color) => SetOf(color)?.Dark ?? GlazeOf(color).Edge;

    public SKColor GetLightColor(PlayerColor? color) => SetOf(color)?.Light ?? GlazeOf(color).Light;

    ColorSet? SetOf(PlayerColor? color) => _colorSets.Find(set => set.Color == (color ?? PlayerColor.Undefined));

    static Glaze GlazeOf(PlayerColor? color) => (color ?? PlayerColor.Undefined).Glaze();
}
