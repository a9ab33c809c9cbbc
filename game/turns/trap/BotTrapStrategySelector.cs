/*
 * Answers both kinds of trap turn for a bot with an evenly drawn cell from the offer.
 */
namespace Mercavia;

/// <summary>Bots take any of the cells.</summary>
[Strategy(TurnType.RogueTrap), Strategy(TurnType.CourtTrap)]
public sealed class BotTrapStrategySelector(StrategySeat seat) : BotStrategySelector<TrapTurnConfig, TrapTurnDecision>(seat)
{
    protected override TrapTurnDecision Decide(TrapTurnConfig config) =>
        config.Pick(config.CellIds[Seat.Random.Next(config.CellIds.Count)]);
}
