namespace Mercavia;

/// <summary>
/// A throw of the lesson. Its script says what the dice show, so nothing enters the log, and the pawn moves whatever the rules say.
/// </summary>
/// <param name="whenSeen">Makes the move once the player, a human, has seen his throw.</param>
public sealed class TutorialThrowDiceTurnCommand(IBoardManager board, Player player, IDiceRollResult roll, Action<Action> whenSeen)
    : ThrowDiceTurnCommand(board, board.Map.GetCellById(player.CurrentCellId)!)
{
    protected override void OnExecute(object?[] args) => Throw(player, roll, []);

    protected override void Move(Player player, int cells, bool isAllowed)
    {
        if (player.IsBot)
            base.Move(player, cells, isAllowed: true);
        else
            whenSeen(() => base.Move(player, cells, isAllowed: true));
    }
}
