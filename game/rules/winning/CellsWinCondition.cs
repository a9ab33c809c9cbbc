namespace Mercavia;

/// <summary>Base of the wins by property: whoever gets a cell may then own all that it takes, or all but one.</summary>
public abstract class CellsWinCondition : IWinCondition
{
    /// <summary>Far from winning, or by another cell than the changed one.</summary>
    protected const int Many = int.MaxValue;

    readonly CellsUpdateManager _updates;
    readonly Action _winCallback;
    readonly Action<Player> _almostWinCallback;

    /// <param name="almostWinCallback">Gets the player whose side needs one more cell.</param>
    protected CellsWinCondition(Map map, CellsUpdateManager updates, Action winCallback, Action<Player> almostWinCallback)
    {
        (Map, _updates, _winCallback, _almostWinCallback) = (map, updates, winCallback, almostWinCallback);
        updates.CellOwnershipUpdated += OnCellOwnershipUpdated;
    }

    protected Map Map { get; }

    public void Dispose() => _updates.CellOwnershipUpdated -= OnCellOwnershipUpdated;

    /// <summary>How many cells the side of the new owner still needs; 0 when it has won.</summary>
    protected abstract int CountMissing(Cell changed, Player owner);

    protected int CountMissing(Player owner, Func<Cell, bool> isNeeded) =>
        Map.GetAllCells().Count(cell => isNeeded(cell) && cell.Team != owner.Team);

    void OnCellOwnershipUpdated(Cell cell, Player owner, bool ownerChanged)
    {
        if (!ownerChanged)
            return;
        int missing = CountMissing(cell, owner);
        if (missing == 0)
            _winCallback();
        else if (missing == 1)
            _almostWinCallback(owner);
    }
}
