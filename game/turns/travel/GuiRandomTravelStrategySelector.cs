/*
 * Asks a player in a window whether he pays to stay.
 */
namespace Mercavia;

/// <summary>The player flies, unless he pays in the window.</summary>
[Strategy(TurnType.RandomTravel)]
public sealed class GuiRandomTravelStrategySelector(StrategySeat seat)
    : GuiStrategySelector<RandomTravelTurnConfig, RandomTravelTurnDecision>(seat)
{
    /// <summary>
    /// Only Pay keeps him here; any other result, such as a window closed without a choice, counts
    /// as accepting the flight.
    /// </summary>
    protected override void Ask(RandomTravelTurnConfig config) =>
        Open(
            LogicAtomWindowGameplay.WndWonderlandTravelEscape,
            result => Answer(config.Decide(result != WindowResult.Pay)),
            Seat.Player,
            config.Price
        );
}
