namespace Mercavia;

/// <summary>
/// Base of the selectors that let a player tap one cell of the board. Tell which cells, what the window says, and by
/// <see cref="CellSelectorInitData.CancelPicks"/> what becomes of it when he taps none.
/// </summary>
public abstract class GuiCellStrategySelector<TConfig, TDecision>(StrategySeat seat) : GuiStrategySelector<TConfig, TDecision>(seat)
    where TConfig : CellTurnConfig<TDecision>
    where TDecision : class, ITurnDecision, ICelledTurnDecision
{
    protected abstract CellSelectorInitData GetInitData(TConfig config);

    protected override void Ask(TConfig config)
    {
        var cells = Seat.Board.CellsSelectorController;
        var data = GetInitData(config);
        int picked = -1;
        var select = () => cells.SelectStrategy(TypeOfSelectCellsStrategy.Single, data.CellIds, ids =>
            {
                picked = ids[0];
                Window?.Close(WindowResult.Undefined);
            });
        Open(
            LogicAtomWindowGameplay.WndSelectCell,
            _ =>
            {
                cells.ResetStrategy();
                Answer(config.Pick(picked == -1 && data.CancelPicks ? config.CellIds.GetRandom() : picked));
            },
            // Until it's seen what is asked, a tap on a cell means something else.
            data with
            {
                Begin = select,
            }
        );
    }
}
