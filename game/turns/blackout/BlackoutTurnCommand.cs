namespace Mercavia;

/// <summary>The lights go out in an opponent's building: it earns no rent for some moves.</summary>
public sealed class BlackoutTurnCommand(IBoardManager board) : CellTurnCommand(board)
{
    [Card(CardType.ElectricityOutage)]
    static void OnCard(CardPlay play)
    {
        var turn = new BlackoutTurnCommand(play.Board);
        play.Start(turn, () => play.ShowEffectOn(turn.PickedCellId));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        Pick(TurnType.Blackout, new BlackoutTurnConfig(BoardManager, player), Events.InformCantApplyBlackout, cell =>
            BoardManager.ApplyBlackout(cell.Id)
        );
    }
}
