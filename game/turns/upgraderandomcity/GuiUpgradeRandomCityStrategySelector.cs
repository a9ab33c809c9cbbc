/*
 * Answers at once with a random position in config.Cells, which the command has already found not
 * to be empty.
 */
namespace Mercavia;

/// <summary>Draws for the player, without a window.</summary>
[Strategy(TurnType.UpgradeRandomCity)]
public sealed class GuiUpgradeRandomCityStrategySelector(StrategySeat seat)
    : GuiStrategySelector<UpgradeRandomCityTurnConfig, UpgradeRandomCityTurnDecision>(seat)
{
    protected override void Ask(UpgradeRandomCityTurnConfig config) => Answer(new(Seat.Random.Next(config.Cells.Count), config.Timestamp));
}
