namespace Mercavia;

/// <summary>
/// A throw of the lesson. Its script says what the dice show, and the pawn moves whatever the rules say: a human's when he has confirmed
/// in his window.
/// </summary>
[OnCell(CellCommand.ThrowDice, InTutorial = true)]
public sealed class TutorialThrowDiceTurnCommand(IBoardManager board, Cell cell) : ThrowDiceTurnCommand(board, cell)
{
    protected override IDiceRollResult GetRoll(DiceRollGenerator dice, ThrowDiceTurnDecision decision) =>
        decision is TutorialThrowDiceTurnDecision { Roll: { } roll } ? roll : base.GetRoll(dice, decision);

    protected override void MovePlayerAndComplete(Player player, IDiceRollResult roll, bool canMove)
    {
        if (player.IsBot)
        {
            base.MovePlayerAndComplete(player, roll, canMove: true);
            return;
        }
        var windows = Context.Get<IUIManager<LogicAtomWindowGameplay>>()!;
        windows.EventFromEventSource += OnEvent;

        void OnEvent(EventSource control, string id)
        {
            if (control != EventSource.WndDiceThrowConfirmBtn)
                return;
            windows.EventFromEventSource -= OnEvent;
            base.MovePlayerAndComplete(player, roll, canMove: true);
        }
    }
}
