namespace Mercavia;

/// <summary>A player who landed on an Alice room may buy it or build it up, in a window of its own.</summary>
public sealed class BuyAliceRoomTurnCommand(IBoardManager board, Cell cell) : BuyCityTurnCommand(board, cell)
{
    readonly Cell _cell = cell;

    protected override TurnType TurnType => TurnType.BuyAliceRoom;

    protected override BuyCityTurnConfig CreateConfig() => new BuyAliceRoomTurnConfig(BoardManager, _cell, CurrentActivePlayer);
}
