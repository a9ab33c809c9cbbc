namespace Mercavia;

/// <summary>Bots never pay to stay.</summary>
[Strategy(TurnType.RandomTravel)]
public sealed class BotRandomTravelStrategySelector(StrategySeat seat)
    : BotStrategySelector<RandomTravelTurnConfig, RandomTravelTurnDecision>(seat)
{
    protected override RandomTravelTurnDecision Decide(RandomTravelTurnConfig config) => new(true, config.TargetCell.Id, config.Timestamp);
}
