namespace Mercavia;

/// <summary>
/// A move ended on a cell that can be owned. On an opponent's the player pays rent, and may buy the cell out; on a free one, or one of his
/// side, he may buy and build.
/// </summary>
[OnCell(CellCommand.CityOrResortAfter)]
public sealed class EnterCityOrResortCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.CurrentActivePlayer;
        if (cell.GetOwner() == null || cell.Team == player.Team)
        {
            Buy();
            return;
        }
        Run(new PayCellRentCommand(BoardManager, player, cell), () =>
        {
            if (player.IsBankrupt)
                EndTurn();
            else
                Run(new RepurchaseTurnCommand(BoardManager, cell), () =>
                {
                    if (cell.Team == player.Team)
                        Buy();
                    else
                        EndTurn();
                });
        });
    }

    void Buy() => Run(new BuyCellCommand(BoardManager, cell), EndTurn);
}
