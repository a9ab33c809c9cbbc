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
        return new MatchContent(
            Find<MapConfig>("maps", "tablePath", chosen.TableName, classic.TableName, map => map.FindFault()),
            Find<RulesConfig>("rules", "rulesPath", chosen.RulesName, classic.RulesName, _ => null),
            Find<CardsConfig>("decks", "deckPath", chosen.DeckName, classic.DeckName, cards => cards.FindFault()),
            Own<CardsCatalog>("match/CardsCatalog"),
            Own<PricesConfig>("Configs/PricesConfig"),
            Own<GameConfig>("Configs/GameConfig")
        );

        // The backend can change what the players chose.
        T Find<T>(string folder, string modification, string chosen, string classic, Func<T, string?> findFault)
            where T : Asset
        {
            string name = mode.GetModification(modification) is { Length: > 0 } modified ? modified : chosen;
            world.Log.Info($"#match {folder}: {name}");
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
