/*
 * Decides for a bot how to leave an island or a rogue trap.
 */
namespace Mercavia;

/// <summary>Bots use their card, or pay when it hardly hurts.</summary>
[Strategy(TurnType.EscapeIsland), Strategy(TurnType.EscapeRogueTrap)]
public sealed class BotEscapeIslandStrategySelector(StrategySeat seat)
    : BotStrategySelector<EscapeIslandTurnConfig, EscapeIslandTurnDecision>(seat)
{
    protected override EscapeIslandTurnDecision Decide(EscapeIslandTurnConfig config)
    {
        // 2L makes the product a long: twice 3,000,000,000 would overflow a uint. At a price of
        // 100, the bot pays only if it has enough for 200.
        var strategy =
            config.HasCard ? EscapeIslandStrategy.Card
            : Seat.Player.PlayerInventory.IsEnoughMoney(2L * config.Price) ? EscapeIslandStrategy.Pay
            : EscapeIslandStrategy.Roll;
        return new(strategy, config.Timestamp);
    }
}
