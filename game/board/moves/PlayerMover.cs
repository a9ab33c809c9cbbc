using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves pawns. The cell where one ends carries the turn on.</summary>
public sealed class PlayerMover(IBoardManager board)
{
    public void MovePlayerForward(Player player, int numberOfCells) => new MovePlayerProcedure(player, board, numberOfCells).Execute();

    public void MoveToCell(Player player, Cell targetCell) => new MovePlayerToCellProcedure(player, board, targetCell).Execute();

    /// <summary>To the first cell of a type. Without one the turn is over.</summary>
    public void MoveToCell(Player player, CellType type)
    {
        if (board.Map.GetCell(type) is { } target)
        {
            MoveToCell(player, target);
            return;
        }
        World.Current?.Log.Warning($"Can't move to cell {type}. No cells of this type on board");
        board.GoToNextPlayer();
    }
}
