/*
 * Marks every cell of a suit with whether one side owns the whole suit, worked out anew whenever
 * one of its cells changes.
 */
namespace Mercavia;

/// <summary>Cities keep their own levels, but a whole suit on one side is a monopoly.</summary>
public sealed class IndependentUpdateHandler(Map map, BoardManagerEvents events) : ICellUpdateHandler
{
    public void UpdateTargets(Cell cell, Player? player, bool ownerChanged)
    {
        if (!cell.IsMonopolizableCell())
            return;
        var suit = map.GetCellsByCondition(other => other.CellData.SuitId == cell.CellData.SuitId);
        // A cell that just lost its owner belongs to its own suit, so it alone makes this false.
        bool isMonopoly = suit.All(other => other.GetOwner() != null && other.Team == cell.Team);
        if (isMonopoly)
            events.InformBasicMonopolyBuilt();
        foreach (var other in suit)
            other.HasMonopoly = isMonopoly;
        if (ownerChanged)
            events.InformMonopolyChanged(player, [.. suit.Select(other => other.Id)], isMonopoly);
    }
}
