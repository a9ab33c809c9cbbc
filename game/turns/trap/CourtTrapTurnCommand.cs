namespace Mercavia;

/// <summary>The trap takes its victim's money, too. A side that has one on the board can only add to it.</summary>
/// <param name="card">Shown on the cell.</param>
public sealed class CourtTrapTurnCommand(IBoardManager board, CardData card) : TrapTurnCommand(board, TurnType.CourtTrap)
{
    [Card(CardType.CourtSession)]
    static void OnCard(CardPlay play) => play.Start(new CourtTrapTurnCommand(play.Board, play.Card));

    protected override Trap CreateTrap() => new CourtTrap(CurrentActivePlayer, card);

    protected override IReadOnlyCollection<Cell> GetSelectableCells() =>
        Map.GetCell(cell => CourtTrap.Find(cell, CurrentActivePlayer) != null) is { } own ? [own] : base.GetSelectableCells();
}
