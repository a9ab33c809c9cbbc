/*
 * Copies each setting of another config once, at construction, into properties that can be set.
 * Replacing one here leaves the source as it was, and a later replacement in the source isn't seen
 * here. A change inside a config object that both hold shows in both.
 */
namespace Mercavia;

/// <summary>The settings of a board, of which an event can replace some. What they refer to is shared.</summary>
public sealed class ShallowGameViewConfig(IGameViewConfig other) : IGameViewConfig
{
    public string FieldPrefabName { get; set; } = other.FieldPrefabName;

    public string InnerFieldName { get; set; } = other.InnerFieldName;

    public string EnforcedBackgroundId { get; set; } = other.EnforcedBackgroundId;

    /// <summary>
    /// FindBuilding reads this, so a replacement must cover the styles that players have chosen.
    /// </summary>
    public BuildingsDecorationsConfig BuildingsConfig { get; set; } = other.BuildingsConfig;

    public MoneyDecorationsConfig MoneyConfig { get; set; } = other.MoneyConfig;

    public StartCellEffectsConfig StartCellEffectsConfig { get; set; } = other.StartCellEffectsConfig;

    public MapSoundConfig MapSoundConfig { get; set; } = other.MapSoundConfig;

    public IMapFeedbacksConfig Feedbacks { get; set; } = other.Feedbacks;

    public IMapLocalizationConfig LocalizationConfigs { get; set; } = other.LocalizationConfigs;

    public IImageOverrideConfig ImageOverrideConfig { get; set; } = other.ImageOverrideConfig;

    public ITextOverrideConfig TextOverrideConfig { get; set; } = other.TextOverrideConfig;

    public IColorsConfig ColorsConfig { get; set; } = other.ColorsConfig;
}
