namespace Mercavia;

/// <summary>A move to a certain cell, on the shortest way.</summary>
public sealed class MovePlayerToCellProcedure(Player player, IBoardManager board, Cell targetCell) : MovePlayerProcedureBase(player, board)
{
    protected override IReadOnlyList<Cell>? GetPath() => PathFinder.GetPath(Player.CurrentCellId, targetCell.Id);
}
