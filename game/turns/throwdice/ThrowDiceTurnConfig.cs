namespace Mercavia;

/// <summary>What a player who throws can use.</summary>
/// <param name="pairAvailability">How much of its cooldown the double booster has left: 0 when it may be used, 1 right after.</param>
public sealed class ThrowDiceTurnConfig(IBoardManager board, Player player, float pairAvailability)
    : TurnConfigBase<ThrowDiceTurnDecision>(board)
{
    public Player Player { get; } = player;

    /// <summary>Already cast when he is asked: he may look, and bend the throw. Throw with a copy.</summary>
    public DiceRollGenerator Dice { get; } = board.Chance.Dice;

    public float PairAvailability { get; } = pairAvailability;

    /// <summary>Whether his pawn would go where a throw leads. Otherwise he goes to jail.</summary>
    public Func<IDiceRollResult, bool> CanMove { get; init; } = static _ => true;

    public override ThrowDiceTurnDecision Check(ThrowDiceTurnDecision decision) =>
        AppliedGadgetsProcessor.CanProcess(decision.AppliedGadgets.Count, Player, Board)
        && decision.AppliedGadgets.All(gadget => gadget != null && GadgetsToRollApplier.CanApply(gadget.ID))
        && (PairAvailability == 0 || decision.AppliedGadgets.All(gadget => gadget.ID != GadgetID.Double))
            ? decision
            : new([], decision.TimeStamp);
}
