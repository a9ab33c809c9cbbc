namespace Mercavia;

/// <summary>A throw under royal croquet: the pawn moves only by a double, and any other throw ends in jail.</summary>
public sealed class RoyalCroquetThrowDiceTurnCommand(IBoardManager board, ThrowDiceTurnCommand throwDice) : GameplayCommand(board)
{
    // The throw that waits already goes as ever.
    [HeldCard(CardType.RoyalCroquet)]
    static void BindNextThrow(IBoardManager board, Player player) =>
        board.BoardCommandsFacade.EnqueueCommandDecorator(nameof(ThrowDiceTurnCommand), player, command =>
        {
            if (command is ThrowDiceTurnCommand throwDice)
                return new RoyalCroquetThrowDiceTurnCommand(board, throwDice);
            // A card binds this throw already, so a second one waits for the throw after it.
            BindNextThrow(board, player);
            return command;
        });

    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.CurrentActivePlayer;
        if (player.RollsAllowed <= 0)
        {
            // He is carried off instead, and the card waits for a throw.
            BindNextThrow(BoardManager, player);
            Complete();
            return;
        }
        Events.InformRoyalCroquetApplied(player);
        throwDice.MoveCondition = roll => roll.IsEqual;
        Run(throwDice, () =>
        {
            throwDice.MoveCondition = null;
            if (throwDice.RollResult is { IsEqual: false })
                BoardManager.SendToJail(player);
            Complete();
        });
    }
}
