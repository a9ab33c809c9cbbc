namespace Mercavia;

/// <summary>The trap sends its victim to jail.</summary>
/// <param name="card">Shown on the cell.</param>
public sealed class RogueTrapTurnCommand(IBoardManager board, CardData card) : TrapTurnCommand(board, TurnType.RogueTrap)
{
    [Card(CardType.RogueTrap)]
    static void OnCard(CardPlay play) => play.Start(new RogueTrapTurnCommand(play.Board, play.Card));

    protected override Trap CreateTrap() => new(CurrentActivePlayer, card);
}
