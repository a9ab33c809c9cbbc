namespace Mercavia;

/// <summary>A move ended where the player waits for his next turn, which begins with a journey.</summary>
[OnCell(CellCommand.TravelNextTurnAfter), OnCell(CellCommand.RandomTravelNextTurnAfter)]
public sealed class EnterTravelNextTurnCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.CurrentActivePlayer;
        if (cell.CellData.CellType == CellType.TravelWonderland)
            Events.InformRandomTripAroundtheWorld(player);
        else
            Events.InformTripAroundtheWorld(player);
        EndTurn();
    }
}
