namespace Mercavia;

/// <summary>A move ended on the island, which holds the player.</summary>
[OnCell(CellCommand.LostIslandAfter)]
public sealed class EnterIslandCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        BoardManager.ArrestPlayer(BoardManager.CurrentActivePlayer, cell.CellData.TrapSettings.TrapDuration);
        EndTurn();
    }
}
