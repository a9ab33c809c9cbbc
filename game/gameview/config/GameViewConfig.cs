/*
 * Holds a board's view settings, each reference starting as a new instance rather than null. Names
 * and some configs can be replaced through setters; the rest sit in readonly fields and are seen
 * through interfaces. ShallowGameViewConfig can take over all of them through IGameViewConfig.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The view settings of one of the game's boards.</summary>
public sealed class GameViewConfig : Asset, IGameViewConfig
{
    readonly MapLocalizationConfig _localizationConfigs = new();
    /// <summary>
    /// While it has neither entries nor a Fallback, Get logs an error and returns null.
    /// </summary>
    readonly MapFeedbacksConfig _feedbacks = new();
    readonly ImageOverrideConfig _imageOverrideConfig = new();
    readonly TextOverrideConfig _textOverrideConfig = new();
    /// <summary>
    /// Without colour sets it answers with the seats' glaze, but a sprite lookup throws.
    /// </summary>
    readonly ColorsConfig _colorsConfig = new();

    public string FieldPrefabName { get; set; } = "";

    public string InnerFieldName { get; set; } = "";

    public string EnforcedBackgroundId { get; set; } = "";

    public BuildingsDecorationsConfig BuildingsConfig { get; set; } = new();

    public MoneyDecorationsConfig MoneyConfig { get; set; } = new();

    public StartCellEffectsConfig StartCellEffectsConfig { get; set; } = new();

    public MapSoundConfig MapSoundConfig { get; set; } = new();

    public IMapFeedbacksConfig Feedbacks => _feedbacks;

    public IMapLocalizationConfig LocalizationConfigs => _localizationConfigs;

    public IImageOverrideConfig ImageOverrideConfig => _imageOverrideConfig;

    public ITextOverrideConfig TextOverrideConfig => _textOverrideConfig;

    public IColorsConfig ColorsConfig => _colorsConfig;
}
