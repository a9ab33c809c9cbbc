namespace Mercavia;

/// <summary>Everything about a match that no rule asks for: its water, buildings and money, its sounds and its words.</summary>
public interface IGameViewConfig
{
    /// <summary>Template of the ground of a match whose player has chosen no other.</summary>
    string FieldPrefabName { get; }

    /// <summary>The water on that ground; empty leaves its own.</summary>
    string InnerFieldName { get; }

    /// <summary>A background that everybody sees in this match; empty leaves the choice to the player.</summary>
    string EnforcedBackgroundId { get; }

    BuildingsDecorationsConfig BuildingsConfig { get; }

    MoneyDecorationsConfig MoneyConfig { get; }

    StartCellEffectsConfig StartCellEffectsConfig { get; }

    MapSoundConfig MapSoundConfig { get; }

    IMapFeedbacksConfig Feedbacks { get; }

    IMapLocalizationConfig LocalizationConfigs { get; }

    /// <summary>Pictures that windows show in place of others.</summary>
    IImageOverrideConfig ImageOverrideConfig { get; }

    /// <summary>Words that windows say in place of others.</summary>
    ITextOverrideConfig TextOverrideConfig { get; }

    IColorsConfig ColorsConfig { get; }
}

public static class GameViewConfigExtensions
{
    /// <summary>What a player builds on a cell, in the style that he has chosen; null, with a line in the log, where that has nothing for it.</summary>
    public static IBuildingData? FindBuilding(this IGameViewConfig config, Cell cell, Player player) =>
        config.BuildingsConfig.TryGetDecorationData(player.NetPlayer.RoomInfo?.BuildingsType ?? default, out var style)
        && style.TryGetBuildingData(cell.CellData.DecorationType, out var data)
            ? data
            : null;
}
