namespace Mercavia;

/// <summary>Gives every player of a match the panel of his place.</summary>
/// <param name="views">By place.</param>
public sealed class GameplayPlayerPanelFactory(IContext context, IReadOnlyList<PlayerView> views, Timeline? timeline)
{
    /// <summary>None for a number of players that no table seats.</summary>
    public IReadOnlyList<PlayerPanelController> Create(IReadOnlyList<Player> players)
    {
        // In the order of the seats: of two with one name, the second is the same for everybody.
        if (players.Count >= 2 && players.Count <= views.Count)
            return [.. players.Select(player => new PlayerPanelController(context, views[player.PlaceInView], player, timeline))];
        context.World.Log.Error($"Error : BoardConfig.Places.ContainsKey(playersCount) playersCount = {players.Count}");
        return [];
    }
}
