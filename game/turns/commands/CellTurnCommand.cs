namespace Mercavia;

/// <summary>Base of the turns in which a player picks one cell, and something happens to it.</summary>
public abstract class CellTurnCommand(IBoardManager board) : TurnCommand(board)
{
    /// <summary>-1 until a cell is picked.</summary>
    public int PickedCellId { get; private set; } = -1;

    /// <summary>Asks for the cell and completes.</summary>
    /// <param name="onNone">Tells the player that there is none to pick from. Nobody is asked then.</param>
    protected void Pick<TDecision>(TurnType turnType, CellTurnConfig<TDecision> config, Action<Player> onNone, Action<Cell> apply)
        where TDecision : class, ITurnDecision, ICelledTurnDecision
    {
        if (config.Cells.Count == 0)
        {
            onNone(CurrentActivePlayer);
            Complete();
            return;
        }
        Ask(turnType, config, decision =>
        {
            PickedCellId = decision.CellId;
            if (Map.GetCellById(PickedCellId) is { } cell)
                apply(cell);
            Complete();
        });
    }
}
