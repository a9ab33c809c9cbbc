/*
 * Asks for a city level through a window; both a confirmed level and a plain close end in onDone.
 */
namespace Mercavia;

/// <summary>The window tells the level that was confirmed, or -1.</summary>
[Strategy(TurnType.BuyCity)]
public class GuiBuyCityStrategySelector(StrategySeat seat) : GuiStrategySelector<BuyCityTurnConfig, BuyCityTurnDecision>(seat)
{
    protected virtual LogicAtomWindowGameplay WindowAtom => LogicAtomWindowGameplay.WndGamePlayBuyCity;

    protected override void Ask(BuyCityTurnConfig config)
    {
        // Timestamp is read when this runs, so it tells the moment of the answer.
        Action<int, bool> onDone = (level, forced) => Answer(new BuyCityTurnDecision(level, config.Timestamp), forced);
        Open(WindowAtom, _ => onDone(-1, false), config, onDone);
    }
}
