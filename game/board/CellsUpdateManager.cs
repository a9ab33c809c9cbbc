namespace Mercavia;

/// <summary>Keeps monopolies and the levels of resorts in step after a cell changed its owner or level.</summary>
public sealed class CellsUpdateManager(Map map, BoardManagerEvents events)
{
    /// <summary>The cell, its owner and whether he is new. Not raised for a cell that lost its owner.</summary>
    public event Action<Cell, Player, bool>? CellOwnershipUpdated;

    /// <param name="player">The new owner, or the former one when nobody owns it now.</param>
    public void Update(Cell cell, Player? player, bool ownerChanged)
    {
        if (cell.IsNotUpgradableBuildingCell())
            UpdateResorts(cell.CellData.CellType);
        else if (cell.IsMonopolizableCell())
            UpdateMonopoly(cell, player, ownerChanged);
        if (cell.GetOwner() is { } owner)
            CellOwnershipUpdated?.Invoke(cell, owner, ownerChanged);
    }

    void UpdateMonopoly(Cell city, Player? player, bool ownerChanged)
    {
        var suit = map.GetCellsByCondition(cell => cell.CellData.SuitId == city.CellData.SuitId);
        bool isMonopoly = suit.All(cell => cell.GetOwner() != null && cell.Team == city.Team);
        if (isMonopoly)
            events.InformBasicMonopolyBuilt();
        foreach (var cell in suit)
            cell.HasMonopoly = isMonopoly;
        if (ownerChanged)
            events.InformMonopolyChanged(player, [.. suit.Select(cell => cell.Id)], isMonopoly);
    }

    void UpdateResorts(CellType type)
    {
        var resorts = new Dictionary<int, IReadOnlyList<int>>();
        foreach (var side in map.GetAllCells().Where(cell => cell.CellData.CellType == type && cell.GetOwner() != null).GroupBy(cell => cell.Team))
        {
            int level = side.Count() - 1;
            foreach (var cell in side)
                cell.SetLevel(level);
            resorts[side.Key] = [.. side.Select(cell => cell.Id)];
        }
        if (resorts.Count > 0)
            events.InformResortsUpdated(resorts);
    }
}
