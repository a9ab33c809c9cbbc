namespace Mercavia;

/// <summary>A move ended in a trap that belongs to the board. It holds the player, who lays one of its kind for the others.</summary>
public abstract class SetTrapTurnCommand(IBoardManager board, Cell cell, CardType cardType) : TurnCommand(board)
{
    /// <param name="card">What a player who drew such a trap would hold.</param>
    protected abstract TrapTurnCommand CreateTrapTurnCommand(CardData card);

    protected override void OnExecute(object?[] args)
    {
        BoardManager.ArrestPlayer(CurrentActivePlayer, cell.CellData.TrapSettings.TrapDuration);
        var deck = CardDeckUtill.GetCorrespondingDeckType(cell.CellData.CellSkin);
        var card = new CardData(cardType, 1, BoardManager.CardsCatalog.GetViewData(cardType, deck), deck);
        Run(CreateTrapTurnCommand(card), EndTurn);
    }
}
