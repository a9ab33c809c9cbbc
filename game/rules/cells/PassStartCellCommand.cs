namespace Mercavia;

/// <summary>A pawn passed the start. Its lap money comes with the move itself.</summary>
[OnCell(CellCommand.StartCellPass)]
public sealed class PassStartCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        Log.Info($"#board start {cell.Id} passed");
        Events.InformStartPassed();
        BoardManager.RefreshCellControlBonuses(BoardManager.CurrentActivePlayer);
        Complete();
    }
}
