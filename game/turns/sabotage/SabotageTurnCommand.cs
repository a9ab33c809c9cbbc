/*
 * Plays the sabotage card: OnExecute leaves the asking to Pick and supplies the cells on offer,
 * the notice and the downgrade of the picked cell.
 */
namespace Mercavia;

/// <summary>An opponent's building loses a level.</summary>
public sealed class SabotageTurnCommand(IBoardManager board) : CellTurnCommand(board)
{
    [Card(CardType.Sabotage)]
    static void OnCard(CardPlay play)
    {
        // Shown before the turn starts, when no cell is picked yet.
        play.ShowEffect();
        play.Start(new SabotageTurnCommand(play.Board));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        Pick(TurnType.Sabotage, new SabotageTurnConfig(BoardManager, player), Events.InformCantApplyDowngrade, cell =>
            BoardManager.DowngradeCell(cell.Id, player)
        );
    }
}
