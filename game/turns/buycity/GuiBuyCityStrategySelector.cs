namespace Mercavia;

/// <summary>The window tells the level that was confirmed, or -1.</summary>
[Strategy(TurnType.BuyCity), Strategy(TurnType.BuyAliceRoom)]
public sealed class GuiBuyCityStrategySelector(StrategySeat seat) : GuiStrategySelector<BuyCityTurnConfig, BuyCityTurnDecision>(seat)
{
    protected override void Ask(BuyCityTurnConfig config)
    {
        var id =
            Seat.TurnType == TurnType.BuyCity
                ? LogicAtomWindowGameplay.WndGamePlayBuyCity
                : LogicAtomWindowGameplay.WndGamePlayBuyAliceRoom;
        Action<int, bool> onLevel = (level, forced) => Answer(new BuyCityTurnDecision(level, config.Timestamp), forced);
        Open(id, _ => { }, config, onLevel);
    }
}
