namespace Mercavia;

/// <summary>A player lays a trap for the others. Never hands the turn on.</summary>
/// <param name="card">Tells the kind of trap, and shows on the cell.</param>
public sealed class TrapTurnCommand(IBoardManager board, CardData card) : TurnCommand(board)
{
    const int Quarters = 4;

    [Card(CardType.RogueTrap), Card(CardType.CourtSession)]
    static void OnCard(CardPlay play) => play.Start(new TrapTurnCommand(play.Board, play.Card));

    bool IsCourt => card.CardType == CardType.CourtSession;

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        var cells = GetOffer(player);
        if (cells.Count == 0)
        {
            Complete();
            return;
        }
        Ask(IsCourt ? TurnType.CourtTrap : TurnType.RogueTrap, new TrapTurnConfig(BoardManager, player, cells), decision =>
        {
            var trap = IsCourt ? new CourtTrap(player, card) : new Trap(player, card);
            BoardManager.TrapProcessor.AddTrap(Map.GetCellById(decision.CellId)!, trap);
            Complete();
        });
    }

    IReadOnlyList<Cell> GetOffer(Player player)
    {
        // A side that has a court trap can only add to it.
        if (IsCourt && Map.GetCell(cell => cell.Traps.Any(trap => trap is CourtTrap && trap.Owner.Team == player.Team)) is { } own)
            return [own];
        int size = Math.Max(1, Map.Cells.Count / Quarters);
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
