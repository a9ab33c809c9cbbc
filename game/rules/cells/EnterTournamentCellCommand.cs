/*
 * Runs a tournament turn with the price and bonus from this cell's own settings, and ends the turn
 * once that is done.
 */
namespace Mercavia;

/// <summary>A move ended where tournaments are arranged.</summary>
[OnCell(CellCommand.SelectTournamentCellAfter)]
public sealed class EnterTournamentCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var settings = cell.CellData.TournamentSettings;
        Run(new TournamentTurnCommand(BoardManager, settings.TournamentPrice, settings.TournamentBonus), EndTurn);
    }
}
