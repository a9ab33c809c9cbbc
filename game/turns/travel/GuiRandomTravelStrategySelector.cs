namespace Mercavia;

/// <summary>The player flies, unless he pays in the window.</summary>
[Strategy(TurnType.RandomTravel)]
public sealed class GuiRandomTravelStrategySelector(StrategySeat seat)
    : GuiStrategySelector<RandomTravelTurnConfig, RandomTravelTurnDecision>(seat)
{
    protected override void Ask(RandomTravelTurnConfig config) =>
        Open(
            LogicAtomWindowGameplay.WndWonderlandTravelEscape,
            result => Answer(new(result != WindowResult.Pay, config.TargetCell.Id, config.Timestamp)),
            Seat.Player,
            config.Price
        );
}
