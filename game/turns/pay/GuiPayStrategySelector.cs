namespace Mercavia;

/// <summary>The window picks cells in the config and tells the strategy when it closes.</summary>
[Strategy(TurnType.Pay)]
public sealed class GuiPayStrategySelector(StrategySeat seat) : GuiStrategySelector<PayTurnConfig, PayTurnDecision>(seat)
{
    protected override void Ask(PayTurnConfig config)
    {
        var cells = Seat.Board.CellsSelectorController;
        Action<PayStrategy> onStrategy = strategy => Answer(config.GetDecision(strategy));
        var window = (ISellWindow)Open(LogicAtomWindowGameplay.WndSellCell, _ => cells.ResetStrategy(), config, onStrategy);
        cells.SelectStrategy(TypeOfSelectCellsStrategy.Single, config.CellIds, ids => window.Toggle(ids[0]));
    }
}
