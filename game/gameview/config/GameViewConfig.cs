using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Everything about a match that no rule asks for: its water, buildings and money, its sounds and its words. Events replace some of it in
/// a copy.
/// </summary>
public sealed class GameViewConfig : Asset
{
    /// <summary>The ground of a match whose player has chosen no other.</summary>
    public string FieldPrefabName { get; set; } = "";

    /// <summary>A background that everybody sees in this match; empty leaves the choice to the player.</summary>
    public string EnforcedBackgroundId { get; set; } = "";

    public BuildingsDecorationsConfig BuildingsConfig { get; set; } = new();

    public MoneyDecorationsConfig MoneyConfig { get; set; } = new();

    public StartCellEffectsConfig StartCellEffectsConfig { get; private set; } = new();

    public MapSoundConfig MapSoundConfig { get; private set; } = new();

    public MapLocalizationConfig LocalizationConfigs { get; private set; } = new();

    public MapFeedbacksConfig Feedbacks { get; private set; } = new();

    /// <summary>A copy to change. What it refers to is shared.</summary>
    public GameViewConfig Copy() => (GameViewConfig)MemberwiseClone();
}
