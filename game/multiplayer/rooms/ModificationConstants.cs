namespace Mercavia;

/// <summary>
/// Keys of the room properties by which the backend changes a match, each in place of something that its mode names; and the names that modes
/// give by themselves.
/// </summary>
public static class ModificationConstants
{
    public const string TableModName = "tablePath";
    public const string DeckModName = "deckPath";
    public const string MoneyModName = "startMoney";
    public const string RulesModName = "rulesPath";
    public const string GameViewModName = "gameViewPath";

    public const string DefaultTableName = "ClassicMap";
    public const string DefaultDeckName = "CardsConfig_Classic";
    public const string DefaultRulesName = "RulesConfig_Classic";
    public const string DefaultGameViewName = "GameViewConfig_Classic";

    /// <summary>For what a player made himself and hands to the room.</summary>
    public const string CustomTableName = "Custom_Map";

    /// <inheritdoc cref="CustomTableName"/>
    public const string CustomDeckName = "Custom_Deck";

    /// <inheritdoc cref="CustomTableName"/>
    public const string CustomRulesName = "Custom_Rules";

    public static readonly IReadOnlyList<string> AllModificationsKeys =
    [
        TableModName,
        DeckModName,
        MoneyModName,
        RulesModName,
        GameViewModName,
    ];
}
