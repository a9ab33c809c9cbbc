namespace Mercavia;

/// <summary>Bots send anybody on a journey.</summary>
[Strategy(TurnType.PlayerForWonderlandPortal)]
public class BotGivePlayerCardStrategySelector(StrategySeat seat)
    : BotPlayerStrategySelector<GivePlayerCardTurnConfig, GivePlayerCardTurnDecision>(seat);
