namespace Mercavia;

/// <summary>A throw under royal croquet: the pawn moves only by a double, and any other throw ends in jail.</summary>
public sealed class RoyalCroquetThrowDiceTurnCommand(IBoardManager board, ThrowDiceTurnCommand throwDice) : GameplayCommand(board)
{
    [HeldCard(CardType.RoyalCroquet)]
    static void OnTurnStart(IBoardManager board, Player player) =>
        // The throw that waits already goes as ever.
        board.BoardCommandsFacade.EnqueueCommandDecorator(nameof(ThrowDiceTurnCommand), player, command =>
        {
            if (command is ThrowDiceTurnCommand throwDice)
                return new RoyalCroquetThrowDiceTurnCommand(board, throwDice);
            // A second card that waited for the same throw adds nothing.
            board.Context.World.Log.Warning(
                $"Can't create CRoyalCroquetDecorator, command type: {command.GetType().Name}, expected {nameof(ThrowDiceTurnCommand)}"
            );
            return command;
        });

    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.CurrentActivePlayer;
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
