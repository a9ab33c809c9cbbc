using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Finds what a match is made from. The names come from its room, so they may name anything: only the game's own maps, rule sets and decks
/// are taken, and the classic ones stand in for all others. All clients of a room choose alike.
/// </summary>
public static class MatchContentLoader
{
    public static MatchContent Load(World world, GameModeSettings mode)
    {
        var chosen = mode.MapSettings;
        var classic = new MapSettings();
        string map = Choose(
            "tablePath",
            chosen.TableName,
            "No map modification, the map chosen by the player or the default is used: ",
            "The map of the backend's modifications will be loaded: "
        );
        string rules = Choose(
            "rulesPath",
            chosen.RulesName,
            "No rule set modification. The rule set chosen by the player or the default is used: ",
            "Loaded the rule set of the backend's modification: "
        );
        string deck = Choose(
            "deckPath",
            chosen.DeckName,
            "No deck modification. The deck chosen by the player or the default is used: ",
            "Loaded the deck of the backend's modification: "
        );
        return new MatchContent(
            Find<MapConfig>("maps", map, classic.TableName, map => map.FindFault()),
            Find<RulesConfig>("rules", rules, classic.RulesName, _ => null),
            Find<CardsConfig>("decks", deck, classic.DeckName, cards => cards.FindFault()),
            Own<CardsCatalog>("match/CardsCatalog"),
            Own<PricesConfig>("Configs/PricesConfig"),
            Own<GameConfig>("Configs/GameConfig")
        );

        // The backend can change what the players chose.
        string Choose(string modification, string usual, string usualLine, string modifiedLine)
        {
            string modified = mode.GetModification(modification);
            world.Log.Info(modified.Length > 0 ? modifiedLine + modified : usualLine + usual);
            return modified.Length > 0 ? modified : usual;
        }

        T Find<T>(string folder, string name, string classic, Func<T, string?> findFault)
            where T : Asset
        {
            var asset = name.Contains('/') ? null : world.Assets.Load<T>($"match/{folder}/{name}");
            string? fault = asset == null ? "The game has none of that name." : findFault(asset);
            if (fault == null)
                return asset!;
            world.Log.Error($"#match \"{name}\" of the {folder} is refused, {classic} takes its place. {fault}");
            return Own<T>($"match/{folder}/{classic}");
        }

        T Own<T>(string path)
            where T : Asset => world.Assets.Load<T>(path) ?? throw new InvalidOperationException($"The game lacks its {path}.");
    }
}
