namespace Mercavia;

/// <summary>The dice lie there, and their player may spend a booster to throw them once more.</summary>
public sealed class ThrowAgainTurnConfig(IBoardManager board, Player player) : TurnConfigBase<ThrowDiceTurnDecision>(board)
{
    public Player Player { get; } = player;

    public override ThrowDiceTurnDecision Check(ThrowDiceTurnDecision decision) =>
        decision.AppliedGadgets is [{ } gadget] && gadget.ID == GadgetID.ThrowAgain && AppliedGadgetsProcessor.CanProcess(1, Player, Board)
            ? decision
            : new([], decision.TimeStamp);
}
