namespace Mercavia;

/// <summary>A player lays a trap for the others.</summary>
/// <param name="card">Tells the kind of trap, and shows on the cell.</param>
public sealed class TrapTurnCommand(IBoardManager board, CardData card) : CellTurnCommand(board)
{
    const int Quarters = 4;

    [Card(CardType.RogueTrap), Card(CardType.CourtSession)]
    static void OnCard(CardPlay play) => play.Start(new TrapTurnCommand(play.Board, play.Card));

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        bool isCourt = card.CardType == CardType.CourtSession;
        // A side that has a court trap can only add to it.
        var own = isCourt
            ? Map.GetCell(cell => cell.Traps.Any(trap => trap is CourtTrap && trap.Owner.Team == player.Team))
            : null;
        var config = new TrapTurnConfig(BoardManager, own != null ? [own] : DrawOffer());
        Pick(isCourt ? TurnType.CourtTrap : TurnType.RogueTrap, config, _ => { }, cell =>
            BoardManager.TrapProcessor.AddTrap(cell, isCourt ? new CourtTrap(player, card) : new Trap(player, card))
        );
    }

    // A cell from each quarter of the board.
    List<Cell> DrawOffer()
    {
        int size = Math.Max(1, Map.GetAllCells().Count / Quarters);
        var offer = new List<Cell>();
        for (int quarter = 0; quarter < Quarters; quarter++)
        {
            var free = Map.GetCellsByCondition(cell => cell.Traps.Count == 0 && cell.Id / size == quarter);
            if (free.Count > 0)
                offer.Add(free[BoardManager.Chance.Common.Next(0, free.Count)]);
        }
        return offer;
    }
}
