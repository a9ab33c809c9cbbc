namespace Mercavia;

/// <summary>A throw of the lesson. Its script says what the dice show.</summary>
[OnCell(CellCommand.ThrowDice, InTutorial = true)]
public sealed class TutorialThrowDiceTurnCommand(IBoardManager board, Cell cell) : ThrowDiceTurnCommand(board, cell)
{
    protected override IDiceRollResult GetRoll(DiceRollGenerator dice, ThrowDiceTurnDecision decision) =>
        decision is TutorialThrowDiceTurnDecision { Roll: { } roll } ? roll : base.GetRoll(dice, decision);
}
