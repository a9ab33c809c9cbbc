namespace Mercavia;

/// <summary>The card that a player is about to draw. A booster lets him pass it over.</summary>
public sealed class CardTurnConfig(IBoardManager board, Player player) : TurnConfigBase<CardTurnDecision>(board)
{
    public Player Player { get; } = player;

    public CardData Card { get; } = board.ChanceCardProvider.PeekCard(0)!;

    public override CardTurnDecision Check(CardTurnDecision decision) =>
        AppliedGadgetsProcessor.CanProcess(decision.Gadgets.Count, Player, Board)
        && decision.Gadgets.All(gadget => gadget?.ID == GadgetID.Chance)
            ? decision
            : new([], decision.TimeStamp);
}
