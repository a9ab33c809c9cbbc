namespace Mercavia;

/// <summary>A building of the player's own side gets a shield, which stops one attack.</summary>
public sealed class ShieldTurnCommand(IBoardManager board) : CellTurnCommand(board)
{
    [Card(CardType.Shield)]
    static void OnCard(CardPlay play)
    {
        var turn = new ShieldTurnCommand(play.Board);
        play.Start(turn, () => play.ShowEffectOn(turn.PickedCellId));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        Pick(TurnType.Shield, new ShieldTurnConfig(BoardManager, player), Events.InformCantApplyShield, cell => cell.HasShield = true);
    }
}
