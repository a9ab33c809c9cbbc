namespace Mercavia;

/// <summary>A pawn ended its move on a chance cell: its player draws a card, and the card does the rest.</summary>
[OnCell(CellCommand.ChanceCellAfter)]
public sealed class CardTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var deck = BoardManager.ChanceCardProvider;
        if (deck.IsDeckEmpty)
        {
            Log.Warning($"There is no card for cell {cell.Id}");
            EndTurn();
            return;
        }
        Offer(CurrentActivePlayer, deck);
    }

    void Offer(Player player, ChanceCardProvider deck)
    {
        // Now, for his window shows the card: until his pawn went there, or he paid for another one, nobody could know it.
        if (BoardManager.Chance.IsRenewed)
            deck.Shuffle(BoardManager.Chance.Common);
        Ask(TurnType.Card, new CardTurnConfig(BoardManager, player), decision =>
        {
            int passedOver = decision.Gadgets.Count;
            AppliedGadgetsProcessor.Process(player, decision.Gadgets, BoardManager);
            // Logs without the service's numbers tell in one decision which card was taken in the end.
            if (passedOver > 0 && BoardManager.Chance.IsRenewed)
            {
                deck.GetCardAt(passedOver - 1);
                Offer(player, deck);
                return;
            }
            var card = deck.GetCardAt(passedOver)!;
            Events.InformPlayerDrawnCard(player, card);
            Run(new CardPlay(BoardManager, card), Complete);
        });
    }
}
