/*
 * Asks the current player two questions in a row, first for the cell and then for its receiver,
 * and hands the cell over only when both are answered.
 */
namespace Mercavia;

/// <summary>A player must give one of his cells to an opponent: he decides which, then to whom.</summary>
public sealed class RoyalGiftTurnCommand(IBoardManager board) : TurnCommand(board)
{
    [Card(CardType.RoyalGift)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new RoyalGiftTurnCommand(play.Board));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        var gifts = new RoyalGiftTurnConfig(BoardManager, player);
        var receivers = new PlayerForRoyalGiftTurnConfig(BoardManager, player);
        // Both lists are checked before the first question, so that he doesn't pick a cell nobody
        // can get; the gift's DefaultCellId also reads Cells[0], which needs at least one.
        if (gifts.Cells.Count == 0 || receivers.Players.Count == 0)
        {
            Events.InformCantApplyRoyalGift(player);
            Complete();
            return;
        }
        Ask(TurnType.RoyaleGift, gifts, gift => Ask(TurnType.PlayerForRoyalGift, receivers, choice =>
            {
                BoardManager.AcceptRoyalGift(gift.CellId, PlayersHolder.GetPlayerById(choice.PlayerId)!);
                Complete();
            }));
    }
}
