/*
 * Gives the flow in SetTrapTurnCommand, which arrests the player first, a trap that leads to jail.
 */
namespace Mercavia;

/// <inheritdoc/>
[OnCell(CellCommand.SetRogueTrap)]
public sealed class SetRogueTrapTurnCommand(IBoardManager board, Cell cell) : SetTrapTurnCommand(board, cell, CardType.RogueTrap)
{
    protected override TrapTurnCommand CreateTrapTurnCommand(CardData card) => new RogueTrapTurnCommand(BoardManager, card);
}
