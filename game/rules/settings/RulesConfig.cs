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

    /// <summary>What makes these rules unplayable, for the log; null when nothing does. Rules also come from other players.</summary>
    public string? FindFault()
    {
        if (!AreKnown(_throwDiceRules) || !AreKnown(_mapModifyers) || !AreKnown(_winConditions))
            return "There is a rule of no known kind, or one twice.";
        if (!_winConditions.Contains(WinConditionType.OthersHaveBankrupted))
            return "Nobody wins by being the last.";
        if (!Enum.IsDefined(_defaultGameSettings.TimeMode) || !Enum.IsDefined(_defaultGameSettings.GadgetsMode))
            return "There is no such mode.";
        // What no host could choose comes back as it was.
        if (ReferenceEquals(RulesText.Read(this, RulesText.Write(this)), this))
            return "An amount is out of range.";
        return _generalSettings.RewardsForOwnedCellsOnLap.All(reward =>
            Enum.IsDefined(reward.Key) && reward.Value is >= 0 and <= RulesText.MaxMoney
        )
            ? null
            : "A reward is out of range.";
    }

    static bool AreKnown<T>(T[] rules)
        where T : struct, Enum => rules.All(Enum.IsDefined) && rules.Distinct().Count() == rules.Length;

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
