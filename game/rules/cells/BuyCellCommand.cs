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
        bool isTopNext = cell.Building!.Level + 1 == cell.Building.MaxLevel;
        if (cell.CellData.CellType == CellType.AliceRoom)
            return isTopNext ? null : new BuyAliceRoomTurnCommand(BoardManager, cell);
        if (!isTopNext)
            return new BuyCityTurnCommand(BoardManager, cell);
        bool canBuildHotel =
            BoardManager.RulesConfig.GeneralSettings.CanBuildHotelsDirectly && BoardManager.CurrentActivePlayer.CanBuildHotels;
        return canBuildHotel ? new BuyHotelTurnCommand(BoardManager, cell) : null;
    }
}
