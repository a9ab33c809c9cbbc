/*
 * Holds the mode a rule set proposes as plain mutable values, unchecked here. RulesConfig passes
 * whatever it is given through the copying constructor, so later changes to the source don't reach
 * the rule set.
 */
namespace Mercavia;

/// <inheritdoc/>
public sealed class DefaultGameModeSettings : IDefaultGameModeSettings
{
    bool _modeTwoWithTwo;
    /// <summary>
    /// Set explicitly because the enum has no member for 0, and RulesConfig.FindFault reports a
    /// mode that isn't defined.
    /// </summary>
    GameTimeMode _gameTimeMode = GameTimeMode.QuickGame;
    GadgetsMode _gadgetsMode;

    public DefaultGameModeSettings() { }

    public DefaultGameModeSettings(IDefaultGameModeSettings other)
        : this(other.ModeTwoWithTwo, other.TimeMode, other.GadgetsMode) { }

    public DefaultGameModeSettings(bool modeTwoWithTwo, GameTimeMode timeMode, GadgetsMode gadgetsMode)
    {
        _modeTwoWithTwo = modeTwoWithTwo;
        _gameTimeMode = timeMode;
        _gadgetsMode = gadgetsMode;
    }

    public bool ModeTwoWithTwo
    {
        get => _modeTwoWithTwo;
        set => _modeTwoWithTwo = value;
    }

    public GameTimeMode TimeMode
    {
        get => _gameTimeMode;
        set => _gameTimeMode = value;
    }

    public GadgetsMode GadgetsMode
    {
        get => _gadgetsMode;
        set => _gadgetsMode = value;
    }
}
