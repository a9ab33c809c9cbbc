namespace Mercavia;

/// <summary>All resorts, or all obelisks, of one side stand at the same level: the more it owns, the higher.</summary>
public sealed class AllTogetherUpdateHandler(Map map, BoardManagerEvents events) : ICellUpdateHandler
{
    public void UpdateTargets(Cell cell, Player? player, bool ownerChanged)
    {
        var owned = map.GetCellsByCondition(other => other.CellData.CellType == cell.CellData.CellType && other.GetOwner() != null);
        var sides = new Dictionary<int, IReadOnlyList<int>>();
        foreach (var side in owned.GroupBy(other => other.Team))
        {
            int level = side.Count() - 1;
            foreach (var other in side)
                other.SetLevel(level);
            sides[side.Key] = [.. side.Select(other => other.Id)];
        }
        if (sides.Count > 0)
            events.InformResortsUpdated(sides);
    }
}
