namespace Mercavia;

/// <summary>The window hears which cells are tapped, picks them in the config, and answers however it closes.</summary>
[Strategy(TurnType.Pay)]
public sealed class GuiPayStrategySelector(StrategySeat seat) : GuiStrategySelector<PayTurnConfig, PayTurnDecision>(seat)
{
    protected override void Ask(PayTurnConfig config)
    {
        var cells = Seat.Board.CellsSelectorController;
        var notifier = new Notifier<IReadOnlyList<int>>();
        Action<PayTurnDecision, bool> onDone = Answer;
        Open(
            LogicAtomWindowGameplay.WndSellCell,
            _ =>
            {
                // His time can be over before the window has opened.
                cells.ResetStrategy();
                Answer(config.GetDecision(PayStrategy.Auto));
            },
            config,
            onDone,
            notifier
        );
        cells.SelectStrategy(TypeOfSelectCellsStrategy.Single, config.CellIds, notifier.Notify);
    }
}
