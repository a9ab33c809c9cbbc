/*
 * Answers the offer to stay for a bot by accepting the flight, so its money isn't touched here.
 */
namespace Mercavia;

/// <summary>Bots never pay to stay.</summary>
[Strategy(TurnType.RandomTravel)]
public sealed class BotRandomTravelStrategySelector(StrategySeat seat)
    : BotStrategySelector<RandomTravelTurnConfig, RandomTravelTurnDecision>(seat)
{
    protected override RandomTravelTurnDecision Decide(RandomTravelTurnConfig config) => config.Decide(isAccepted: true);
}
