namespace Mercavia;

/// <summary>What a player who throws can use.</summary>
/// <param name="pairAvailability">How much of its cooldown the double booster has left: 0 when it may be used, 1 right after.</param>
public sealed class ThrowDiceTurnConfig(IBoardManager board, Player player, float pairAvailability)
    : TurnConfigBase<ThrowDiceTurnDecision>(board)
{
    public Player Player { get; } = player;

    public float PairAvailability { get; } = pairAvailability;

    public override ThrowDiceTurnDecision Check(ThrowDiceTurnDecision decision) =>
        AppliedGadgetsProcessor.CanProcess(decision.AppliedGadgets.Count, Player, Board)
        && decision.AppliedGadgets.All(gadget => gadget != null && GadgetsToRollApplier.CanApply(gadget.ID))
        && (PairAvailability == 0 || decision.AppliedGadgets.All(gadget => gadget.ID != GadgetID.Double))
            ? decision
            : new([], decision.TimeStamp);
}
