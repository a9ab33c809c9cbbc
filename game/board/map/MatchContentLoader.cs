using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Chooses what a match is made from, alike on all clients of its room. The classic map, rules and deck stand in for any that can't be had.
/// </summary>
public static class MatchContentLoader
{
    public static MatchContent Load(World world, GameModeSettings mode)
    {
        var chosen = mode.MapSettings;
        var classic = new MapSettings();
        string map = Choose(
            ModificationConstants.TableModName,
            chosen.TableName,
            "No map modification, the map chosen by the player or the default is used: ",
            "The map of the backend's modifications will be loaded: "
        );
        string rules = Choose(
            ModificationConstants.RulesModName,
            chosen.RulesName,
            "No rule set modification. The rule set chosen by the player or the default is used: ",
            "Loaded the rule set of the backend's modification: "
        );
        string deck = Choose(
            ModificationConstants.DeckModName,
            chosen.DeckName,
            "No deck modification. The deck chosen by the player or the default is used: ",
            "Loaded the deck of the backend's modification: "
        );
        var resources = new MapResourcesProcessor(world);
        // Who plays for something mustn't find himself on a board that a stranger has thought out.
        var made = chosen.IsCustomMap && mode.IsNoBetMode() ? UserGeneratedContentMap.Unpack(world, mode.MadeBoard) : null;
        if (chosen.IsCustomMap)
            (map, rules, deck) = (classic.TableName, classic.RulesName, classic.DeckName);
        return new MatchContent(
            made?.MapConfig ?? resources.LoadMapConfig(map) ?? resources.LoadMapConfig(classic.TableName)!,
            RulesText.Read(
                made?.RulesConfig ?? resources.LoadRulesConfig(rules) ?? resources.LoadRulesConfig(classic.RulesName)!,
                mode.IsNoBetMode() ? mode.ChosenRules : null
            ),
            made?.CardsConfig ?? resources.LoadCardsConfig(deck) ?? resources.LoadCardsConfig(classic.DeckName)!,
            Load<CardsCatalog>("match/CardsCatalog"),
            Load<PricesConfig>("Configs/PricesConfig"),
            Load<GameConfig>("Configs/GameConfig")
        );

        // The backend can change what the players chose.
        string Choose(string modification, string usual, string usualLine, string modifiedLine)
        {
            string modified = mode.GetModValue(modification);
            world.Log.Info(modified.Length > 0 ? modifiedLine + modified : usualLine + usual);
            return modified.Length > 0 ? modified : usual;
        }

        T Load<T>(string path)
            where T : Asset => world.Assets.Load<T>(path)!;
    }
}
