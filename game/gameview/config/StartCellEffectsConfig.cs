using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a gift of the start cell is announced.</summary>
public sealed record StartCellEffectViewConfig(string Icon, LocaleKey TitleLocaleKey, LocaleKey DescriptionLocaleKey);

/// <summary>The gifts of the start cell, board by board.</summary>
public sealed class StartCellEffectsConfig : Asset
{
    const CellSkin DefaultSkin = CellSkin.Fantasy;

    readonly Dictionary<StartCellEffectType, Dictionary<CellSkin, StartCellEffectViewConfig>> _effects = new();

    public StartCellEffectViewConfig GetViewConfig(StartCellEffectType type, CellSkin skin) =>
        _effects[type].GetValueOrDefault(skin) ?? _effects[type][DefaultSkin];
}
