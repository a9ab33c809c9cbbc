/*
 * Gives the flow in SetTrapTurnCommand, which arrests the player first, a trap that takes money.
 */
namespace Mercavia;

/// <inheritdoc/>
[OnCell(CellCommand.SetCourtTrap)]
public sealed class SetCourtTrapTurnCommand(IBoardManager board, Cell cell) : SetTrapTurnCommand(board, cell, CardType.CourtSession)
{
    protected override TrapTurnCommand CreateTrapTurnCommand(CardData card) => new CourtTrapTurnCommand(BoardManager, card);
}
