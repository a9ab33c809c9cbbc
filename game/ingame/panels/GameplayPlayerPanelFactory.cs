namespace Mercavia;

/// <summary>Gives every player of a match the panel of his place.</summary>
/// <param name="views">By place.</param>
public sealed class GameplayPlayerPanelFactory(IContext context, IReadOnlyList<PlayerView> views, Timeline? timeline)
{
    /// <summary>None for a number of players that no table seats.</summary>
    public IReadOnlyList<PlayerPanelController> Create(IEnumerable<Player> players)
    {
        var seated = players.OrderBy(player => player.PlaceInView).ToArray();
        if (seated.Length >= 2 && seated.Length <= views.Count)
            return [.. seated.Select((player, place) => new PlayerPanelController(context, views[place], player, timeline))];
        context.World.Log.Error($"Error : BoardConfig.Places.ContainsKey(playersCount) playersCount = {seated.Length}");
        return [];
    }
}
