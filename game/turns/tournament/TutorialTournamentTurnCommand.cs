namespace Mercavia;

/// <summary>
/// The lesson's tournament, free and in the one cell that its script names. It asks the window itself, so nothing enters the log, and ends
/// the player's turn.
/// </summary>
/// <param name="price">What the window tells.</param>
public sealed class TutorialTournamentTurnCommand(IBoardManager board, IMatchView view, Player player, int cellId, uint price)
    : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var seat = new StrategySeat(player, BoardManager, view, TurnType.Tournament);
        var config = new TournamentTurnConfig(BoardManager, price, 1, cell => cell.Id == cellId);
        new GuiTournamentStrategySelector(seat) { ShowCancelButton = false }.SelectStrategy(config, (_, _) =>
        {
            Log.Info($"OnDicisionHandle {cellId}");
            BoardManager.GameplayTournaments.SetTournament(new TournamentInfo(player, config.Cells[0], config.Bonus));
            // The script goes on, and says itself what can be tapped.
            BoardManager.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Undefined, [], null, highlightGivenCells: false);
            EndTurn();
        });
    }
}
