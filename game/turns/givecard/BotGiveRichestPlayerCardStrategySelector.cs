/*
 * Chooses by cash alone who gets a bot's harmful card.
 */
namespace Mercavia;

/// <summary>Bots harm the richest.</summary>
[Strategy(TurnType.PlayerForReportToQueen), Strategy(TurnType.PlayerForRoyalRevenge), Strategy(TurnType.PlayerForRoyalCroquet)]
public sealed class BotGiveRichestPlayerCardStrategySelector(StrategySeat seat) : BotGivePlayerCardStrategySelector(seat)
{
    /// <summary>
    /// MaxBy gives null for an empty list; the turn command asks only when somebody can be chosen.
    /// </summary>
    protected override Player SelectPlayer(IReadOnlyList<Player> availablePlayers) =>
        availablePlayers.MaxBy(player => player.PlayerInventory.Money)!;
}
