/*
 * Answers for a bot with a random position in the list of cities, or -1 to decline when bots can't
 * build.
 */
namespace Mercavia;

/// <summary>Bots draw where the rules let them build.</summary>
[Strategy(TurnType.UpgradeRandomCity)]
public sealed class BotUpgradeRandomCityStrategySelector(StrategySeat seat)
    : BotStrategySelector<UpgradeRandomCityTurnConfig, UpgradeRandomCityTurnDecision>(seat)
{
    protected override UpgradeRandomCityTurnDecision Decide(UpgradeRandomCityTurnConfig config) =>
        new(Seat.Rules.CanBotsBuild ? Seat.Random.Next(config.Cells.Count) : -1, config.Timestamp);
}
