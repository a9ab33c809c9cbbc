using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Loads what matches are made from by name. Names come from rooms, so they may name anything: null, with a line in the log, for all but
/// the game's own sound maps, rule sets and decks.
/// </summary>
public sealed class MapResourcesProcessor(World world)
{
    public MapConfig? LoadMapConfig(string name) => Load<MapConfig>("maps", name, map => map.FindFault());

    public RulesConfig? LoadRulesConfig(string name) => Load<RulesConfig>("rules", name, rules => rules.FindFault());

    public CardsConfig? LoadCardsConfig(string name) => Load<CardsConfig>("decks", name, cards => cards.FindFault());

    T? Load<T>(string folder, string name, Func<T, string?> findFault)
        where T : Asset
    {
        var asset = name.Contains('/') ? null : world.Assets.Load<T>($"match/{folder}/{name}");
        string? fault = asset == null ? "The game has none of that name." : findFault(asset);
        if (fault == null)
            return asset;
        world.Log.Error($"#match \"{name}\" of the {folder} is refused. {fault}");
        return null;
    }
}
