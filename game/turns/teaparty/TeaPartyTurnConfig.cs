namespace Mercavia;

/// <summary>Which buildings of his side a player can raise to the top at once: what it costs must leave him some money.</summary>
public sealed class TeaPartyTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<TeaPartyTurnDecision>(
        board,
        cell => IsCandidate(cell, player) && GetPrice(cell) < player.PlayerInventory.Money,
        (cellId, time) => new(cellId, time)
    )
{
    /// <summary>Whether only money can be missing.</summary>
    public static bool IsCandidate(Cell cell, Player player) =>
        cell.Team == player.Team
        && cell.IsUpgradableBuildingCell()
        && cell.Building!.Level < cell.Building.MaxLevel
        // The top of an Alice room is no hotel.
        && (player.CanBuildHotels || cell.CellData.CellType == CellType.AliceRoom);

    public static int GetPrice(Cell cell) => cell.Building!.GetPriceToUpgrade(cell.Building.MaxLevel);
}
