using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Names of the four assets that a match is made from. They come from the room, so they may name anything.</summary>
public sealed class MapSettings
{
    public MapSettings() => ResetMapSettingsToDefaultValues();

    public MapSettings(MapSettings other)
        : this(other.TableName, other.DeckName, other.RulesName, other.GameViewName) { }

    public MapSettings(string tableName, string deckName, string rulesName, string gameViewName) =>
        (TableName, DeckName, RulesName, GameViewName) = (tableName, deckName, rulesName, gameViewName);

    /// <summary>The board.</summary>
    [JsonProperty]
    public string TableName { get; private set; } = "";

    /// <summary>The chance cards.</summary>
    [JsonProperty]
    public string DeckName { get; private set; } = "";

    [JsonProperty]
    public string RulesName { get; private set; } = "";

    /// <summary>How the board is shown.</summary>
    [JsonProperty]
    public string GameViewName { get; private set; } = "";

    /// <summary>Some of it was made by a player, who hands it to the room.</summary>
    public bool IsCustomMap =>
        TableName == ModificationConstants.CustomTableName
        || DeckName == ModificationConstants.CustomDeckName
        || RulesName == ModificationConstants.CustomRulesName;

    /// <summary>The board as players choose it; null for one that nobody knows.</summary>
    [JsonIgnore]
    public MapDefinition? Definition =>
        IsCustomMap
            ? MapDefinitionUtil.CreateGenericCustomMap()
            : Context.Instance.Get<MapCollection>()?.GetDefinition(map => map.Map == TableName);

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

    public void ResetMapSettingsToDefaultValues() =>
        UpdateMapSettings(
            ModificationConstants.DefaultTableName,
            ModificationConstants.DefaultDeckName,
            ModificationConstants.DefaultRulesName,
            ModificationConstants.DefaultGameViewName
        );

    static string Choose(string? name, string old) => string.IsNullOrEmpty(name) ? old : name;

    public override string ToString() => $"{TableName}.{DeckName}.{RulesName}.{GameViewName}";
}
