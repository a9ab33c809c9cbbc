namespace Mercavia;

/// <summary>Works out what a changed cell means for others of its group.</summary>
public interface ICellUpdateHandler
{
    /// <inheritdoc cref="CellsUpdateManager.Update"/>
    void UpdateTargets(Cell cell, Player? player, bool ownerChanged);
}
