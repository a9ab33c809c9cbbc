namespace Mercavia;

/// <summary>Ends the turn on a cell where nothing happens.</summary>
public sealed class PassCellCommand(IBoardManager board) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args) => EndTurn();
}
