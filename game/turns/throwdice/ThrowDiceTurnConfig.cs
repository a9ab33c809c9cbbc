namespace Mercavia;

/// <summary>What a player who throws can use.</summary>
/// <param name="pairAvailability">How much of its cooldown the double booster has left: 0 when it may be used, 1 right after.</param>
public sealed class ThrowDiceTurnConfig(IBoardManager board, Player player, float pairAvailability)
    : TurnConfig<ThrowDiceTurnDecision>(board)
{
    const int MaxGadgets = 50;

    public Player Player { get; } = player;

    public float PairAvailability { get; } = pairAvailability;

    public override ThrowDiceTurnDecision Check(ThrowDiceTurnDecision decision) =>
        decision.AppliedGadgets.Count <= MaxGadgets
        && decision.AppliedGadgets.All(gadget => gadget != null && AppliedGadgets.IsForDice(gadget.ID))
            ? decision
            : new([], decision.TimeStamp);
}
