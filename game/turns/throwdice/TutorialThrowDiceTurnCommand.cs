namespace Mercavia;

/// <summary>A throw of the lesson. Its script says what the dice show.</summary>
[OnCell(CellCommand.ThrowDice, InTutorial = true)]
public sealed class TutorialThrowDiceTurnCommand(IBoardManager board, Cell cell) : ThrowDiceTurnCommand(board, cell)
{
    protected override IDiceRollResult GetRoll(ThrowDiceTurnDecision decision) =>
        decision is TutorialThrowDiceTurnDecision { Roll: { } roll } ? roll : base.GetRoll(decision);

    protected override void Show(Player player, IDiceRollResult roll, IReadOnlyList<AppliedGadget> gadgets)
    {
        // The pupil has seen his own throw before the script goes on.
        if (!player.IsLocalPerson)
            base.Show(player, roll, gadgets);
    }
}
