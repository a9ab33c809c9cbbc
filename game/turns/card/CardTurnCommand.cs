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
        // Now, for his window shows the card: until his pawn went there nobody could know it.
        if (BoardManager.Chance.IsRenewed)
            deck.Shuffle(BoardManager.Chance.Common);
        var player = CurrentActivePlayer;
        Ask(TurnType.Card, new CardTurnConfig(BoardManager, player), decision =>
        {
            AppliedGadgetsProcessor.Process(player, decision.Gadgets, BoardManager);
            var card = deck.GetCardAt(decision.Gadgets.Count)!;
            Events.InformPlayerDrawnCard(player, card);
            Run(new CardPlay(BoardManager, card), Complete);
        });
    }
}
