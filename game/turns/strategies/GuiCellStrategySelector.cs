namespace Mercavia;

/// <summary>
/// Base of the selectors that let a player tap one cell of the board. Tell which cells and what the window says; the pick, or -1, comes
/// back to <see cref="Decide"/>.
/// </summary>
public abstract class GuiCellStrategySelector<TConfig, TDecision>(StrategySeat seat) : GuiStrategySelector<TConfig, TDecision>(seat)
    where TConfig : TurnConfigBase<TDecision>
    where TDecision : class, ITurnDecision
{
    protected abstract CellSelectorInitData GetInitData(TConfig config);

    /// <param name="cellId">-1 when the player picked none.</param>
    protected abstract TDecision Decide(TConfig config, int cellId);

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
                Answer(Decide(config, picked));
            },
            // Until it's seen what is asked, a tap on a cell means something else.
            data with
            {
                Begin = select,
            }
        );
    }
}
