namespace Mercavia;

/// <summary>A move ended where journeys begin. A player with a throw left can fly at once, any other when his next turn begins.</summary>
[OnCell(CellCommand.TravelAfter)]
public sealed class EnterTravelCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.CurrentActivePlayer;
        if (player.RollsAllowed > 0)
        {
            Run(new TravelTurnCommand(BoardManager, cell) { UsesThrow = true }, Complete);
            return;
        }
        Events.InformTripAroundtheWorld(player);
        EndTurn();
    }
}
