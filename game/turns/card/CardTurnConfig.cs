namespace Mercavia;

/// <summary>What a player who draws can see: the deck, as far as his boosters let him pass over cards.</summary>
public sealed class CardTurnConfig(IBoardManager board, Player player) : TurnConfigBase<CardTurnDecision>(board)
{
    public Player Player { get; } = player;

    public IChanceCardPeeker ChanceCardPeeker => Board.ChanceCardProvider;

    public override CardTurnDecision Check(CardTurnDecision decision) =>
        AppliedGadgetsProcessor.CanProcess(decision.Gadgets.Count, Player, Board)
        && decision.Gadgets.All(gadget => gadget?.ID == GadgetID.Chance)
            ? decision
            : new([], decision.TimeStamp);
}
