namespace Mercavia;

/// <summary>Keeps what follows from owners and levels in step after a cell has another one.</summary>
public sealed class CellsUpdateManager(Map map, BoardManagerEvents events)
{
    readonly IndependentUpdateHandler _cities = new(map, events);
    readonly AllTogetherUpdateHandler _resorts = new(map, events);

    /// <summary>The cell, its owner and whether he is new. Not raised for a cell that lost its owner.</summary>
    public event Action<Cell, Player, bool>? CellOwnershipUpdated;

    /// <param name="player">The new owner, or the former one when nobody owns it now.</param>
    public void Update(Cell cell, Player? player, bool ownerChanged)
    {
        ICellUpdateHandler handler = cell.IsNotUpgradableBuildingCell() ? _resorts : _cities;
        handler.UpdateTargets(cell, player, ownerChanged);
        if (cell.GetOwner() is { } owner)
            CellOwnershipUpdated?.Invoke(cell, owner, ownerChanged);
    }
}
