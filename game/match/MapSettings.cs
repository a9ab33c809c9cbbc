namespace Mercavia;

/// <summary>Names of the four assets that a match is made from. They come from the room, so they may name anything.</summary>
public sealed class MapSettings
{
    public const string CustomMap = "Custom_Map";
    public const string CustomDeck = "Custom_Deck";
    public const string CustomRules = "Custom_Rules";

    public MapSettings() { }

    public MapSettings(MapSettings other)
        : this(other.TableName, other.DeckName, other.RulesName, other.GameViewName) { }

    public MapSettings(string tableName, string deckName, string rulesName, string gameViewName) =>
        (TableName, DeckName, RulesName, GameViewName) = (tableName, deckName, rulesName, gameViewName);

    /// <summary>The board.</summary>
    public string TableName { get; private set; } = "ClassicMap";

    /// <summary>The chance cards.</summary>
    public string DeckName { get; private set; } = "CardsConfig_Classic";

    public string RulesName { get; private set; } = "RulesConfig_Classic";

    /// <summary>How the board is shown.</summary>
    public string GameViewName { get; private set; } = "GameViewConfig_Classic";

    /// <summary>Some of it was made by a player, who hands it to the room.</summary>
    public bool IsCustomMap => TableName == CustomMap || DeckName == CustomDeck || RulesName == CustomRules;

    /// <summary>Takes new names. Empty ones keep the old.</summary>
    public void UpdateMapSettings(string? tableName, string? deckName, string? rulesName, string? gameViewName)
    {
        TableName = Choose(tableName, TableName);
        DeckName = Choose(deckName, DeckName);
        RulesName = Choose(rulesName, RulesName);
        GameViewName = Choose(gameViewName, GameViewName);
    }

    /// <summary>Takes the names of a board that players can choose.</summary>
    public void UpdateMapSettings(IMapDefinition map) => UpdateMapSettings(map.Map, map.Cards, map.Rules, map.GameView);

    /// <summary>The board as players choose it; null for one that a player made, and for one that nobody knows.</summary>
    public MapDefinition? FindDefinition(MapCollection maps) => IsCustomMap ? null : maps.GetDefinition(map => map.Map == TableName);

    static string Choose(string? name, string old) => string.IsNullOrEmpty(name) ? old : name;

    public override string ToString() => $"{TableName}.{DeckName}.{RulesName}.{GameViewName}";
}
