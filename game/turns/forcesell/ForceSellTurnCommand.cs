namespace Mercavia;

/// <summary>An opponent must sell a cell to the bank. A shield saves it, and is gone.</summary>
public sealed class ForceSellTurnCommand(IBoardManager board) : CellTurnCommand(board)
{
    [Card(CardType.ForcedSale)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new ForceSellTurnCommand(play.Board));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        Pick(TurnType.ForceSell, new ForceSellTurnConfig(BoardManager, player), Events.InformCantApplyForceSell, cell =>
        {
            if (cell.HasShield)
                BoardManager.RemoveShield(cell.Id);
            else
                BoardManager.ApplyForceSell(cell.Id);
        });
    }
}
