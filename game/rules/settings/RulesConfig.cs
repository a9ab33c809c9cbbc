using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The rule set of a map. Built-in ones are shared by all who load them: edit a <see cref="CreateCopy"/>.
/// </summary>
public sealed class RulesConfig : Asset
{
    ThrowDiceRule[] _throwDiceRules = [];
    MapModifyRule[] _mapModifyers = [];
    WinConditionType[] _winConditions = [];
    RulesSettings _generalSettings = new();
    DefaultGameModeSettings _defaultGameSettings = new();

    /// <summary>In the order in which they apply after a throw.</summary>
    public IReadOnlyList<ThrowDiceRule> ThrowDiceRules
    {
        get => _throwDiceRules;
        set => _throwDiceRules = [.. value];
    }

    public IReadOnlyList<MapModifyRule> MapModifyRules
    {
        get => _mapModifyers;
        set => _mapModifyers = [.. value];
    }

    public IReadOnlyList<WinConditionType> WinConditions
    {
        get => _winConditions;
        set => _winConditions = [.. value];
    }

    public RulesSettings GeneralSettings
    {
        get => _generalSettings;
        set => _generalSettings = value.Copy();
    }

    public IDefaultGameModeSettings DefaultGameModeSettings
    {
        get => _defaultGameSettings;
        set => _defaultGameSettings = new DefaultGameModeSettings(value);
    }

    public RulesConfig CreateCopy() =>
        new()
        {
            ThrowDiceRules = ThrowDiceRules,
            MapModifyRules = MapModifyRules,
            WinConditions = WinConditions,
            GeneralSettings = GeneralSettings,
            DefaultGameModeSettings = DefaultGameModeSettings,
        };
}
