namespace Mercavia;

/// <summary>A move by a throw of the dice.</summary>
public sealed class MovePlayerProcedure(Player player, IBoardManager board, int numberOfCells) : MovePlayerProcedureBase(player, board)
{
    protected override IReadOnlyList<Cell> GetPath() => PathFinder.GetPathByOffset(Player.CurrentCellId, numberOfCells);
}
