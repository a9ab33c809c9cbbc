/*
 * Counts how many cells of the given types the new owner's team still lacks, and leaves it to the
 * base class to report 0 as a win and 1 as a near win.
 */
namespace Mercavia;

/// <summary>Won with all cells of certain types.</summary>
public sealed class AllCellsOfTypesOwned_WinCondition(
    Map map,
    CellsUpdateManager updates,
    IReadOnlySet<CellType> includingTypes,
    Action winCallback,
    Action<Player> almostWinCallback
) : CellsWinCondition(map, updates, winCallback, almostWinCallback)
{
    /// <summary>
    /// A change elsewhere gives Many, so buying a city doesn't announce again that one resort is
    /// missing.
    /// </summary>
    protected override int CountMissing(Cell changed, Player owner) =>
        includingTypes.Contains(changed.CellData.CellType)
            ? CountMissing(owner, cell => includingTypes.Contains(cell.CellData.CellType))
            : Many;
}
