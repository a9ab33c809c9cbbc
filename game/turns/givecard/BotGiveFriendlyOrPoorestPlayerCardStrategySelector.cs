/*
 * Chooses who gets a bot's pardon, in place of the base class's choice.
 */
namespace Mercavia;

/// <summary>Bots help their team-mate, or else the poorest.</summary>
[Strategy(TurnType.PlayerForPardon)]
public sealed class BotGiveFriendlyOrPoorestPlayerCardStrategySelector(StrategySeat seat) : BotGivePlayerCardStrategySelector(seat)
{
    /// <summary>
    /// The first team-mate in the list wins, however rich; money counts only when there is none.
    /// </summary>
    protected override Player SelectPlayer(IReadOnlyList<Player> availablePlayers) =>
        availablePlayers.FirstOrDefault(player => player.Team == Seat.Player.Team)
        ?? availablePlayers.MinBy(player => player.PlayerInventory.Money)!;
}
