/*
 * Answers with config.Draw(), which gives the effect in Drawn or, where that is null, a random one
 * of Effects.
 */
namespace Mercavia;

/// <summary>Bots take what is drawn.</summary>
[Strategy(TurnType.StartCell)]
public sealed class BotStartCellTrapStrategySelector(StrategySeat seat)
    : BotStrategySelector<StartCellTurnConfig, StartCellTurnDecision>(seat)
{
    protected override StartCellTurnDecision Decide(StartCellTurnConfig config) => config.Draw();
}
