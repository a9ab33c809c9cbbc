/*
 * Picks at most one turn command by the cell's type and its building's next level, runs it and
 * then completes. With nothing to offer it completes at once, so the caller's continuation, such
 * as EndTurn in EnterCityOrResortCommand, still runs.
 */
namespace Mercavia;

/// <summary>Offers the active player what can be bought or built on a cell. Never hands the turn on.</summary>
public sealed class BuyCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        if (GetTurn() is { } turn)
            Run(turn, Complete);
        else
            Complete();
    }

    TurnCommand? GetTurn()
    {
        if (!cell.IsUpgradableBuildingCell())
            return new BuyResortTurnCommand(BoardManager, cell);
        // With a MaxLevel of 4, only Level 3 gives true; 2 and 4 both give false.
        bool isTopNext = cell.Building!.Level + 1 == cell.Building.MaxLevel;
        var player = BoardManager.CurrentActivePlayer;
        if (cell.CellData.CellType == CellType.AliceRoom)
        {
            if (!isTopNext)
                return new BuyAliceRoomTurnCommand(BoardManager, cell);
            Events.InformRoomTopIsClosed(player);
            return null;
        }
        if (!isTopNext)
            return new BuyCityTurnCommand(BoardManager, cell);
        // Checked before the player's own right, so that no failure is announced where the rules
        // rule it out.
        if (!BoardManager.RulesConfig.GeneralSettings.CanBuildHotelsDirectly)
            return null;
        if (player.CanBuildHotels)
            return new BuyHotelTurnCommand(BoardManager, cell);
        Events.InformBuyHotelFailed_RoyalRevenge(player);
        return null;
    }
}
