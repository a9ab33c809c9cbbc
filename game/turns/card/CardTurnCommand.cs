namespace Mercavia;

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
            AppliedGadgetsProcessor.Process(player, decision.Gadgets, BoardManager);
            var card = BoardManager.ChanceCardProvider.GetCardAt(decision.Gadgets.Count)!;
            Events.InformPlayerDrawnCard(player, card);
            Run(new CardPlay(BoardManager, card), Complete);
        });
    }
}
