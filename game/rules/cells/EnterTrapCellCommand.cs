namespace Mercavia;

/// <summary>A move ended in a trap that belongs to the board. It holds the player, who lays one of its kind for the others.</summary>
[OnCell(CellCommand.SetRogueTrap), OnCell(CellCommand.SetCourtTrap)]
public sealed class EnterTrapCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var data = cell.CellData;
        BoardManager.ArrestPlayer(BoardManager.CurrentActivePlayer, data.TrapSettings.TrapDuration);
        var type = data.CellType == CellType.Court ? CardType.CourtSession : CardType.RogueTrap;
        var deck = CardDeckUtill.GetCorrespondingDeckType(data.CellSkin);
        var card = new CardData(type, 1, BoardManager.CardsCatalog.GetViewData(type, deck), deck);
        Run(new TrapTurnCommand(BoardManager, card), EndTurn);
    }
}
