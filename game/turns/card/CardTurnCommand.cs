namespace Mercavia;

/// <summary>What a player who draws can see: the deck, as far as his boosters let him pass over cards.</summary>
public sealed class CardTurnConfig(IBoardManager board, Player player) : TurnConfig<CardTurnDecision>(board)
{
    const int MaxGadgets = 50;

    public Player Player { get; } = player;

    public IChanceCardPeeker ChanceCardPeeker => Board.ChanceCardProvider;

    public override CardTurnDecision Check(CardTurnDecision decision) =>
        decision.Gadgets.Count <= MaxGadgets && decision.Gadgets.All(gadget => gadget?.ID == GadgetID.Chance) ? decision : new([], decision.TimeStamp);
}

/// <summary>A pawn ended its move on a chance cell: its player draws a card, and the card does the rest.</summary>
[OnCell(CellCommand.ChanceCellAfter)]
public sealed class CardTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        if (BoardManager.ChanceCardProvider.IsDeckEmpty)
        {
            Log.Warning($"There is no card for cell {cell.Id}");
            EndTurn();
            return;
        }
        var player = CurrentActivePlayer;
        Ask(TurnType.Card, new CardTurnConfig(BoardManager, player), decision =>
        {
            AppliedGadgets.Book(player, decision.Gadgets, Events);
            var card = BoardManager.ChanceCardProvider.GetCardAt(decision.Gadgets.Count)!;
            Events.InformPlayerDrawnCard(player, card);
            Run(new CardPlay(BoardManager, card), Complete);
        });
    }
}

/// <summary>Bots spend no boosters.</summary>
[Strategy(TurnType.Card)]
public sealed class BotCardStrategySelector(StrategySeat seat) : BotStrategySelector<CardTurnConfig, CardTurnDecision>(seat)
{
    protected override CardTurnDecision Decide(CardTurnConfig config) => new([], config.Timestamp);
}
