/*
 * Recounts the whole map at each change of owner and compares the number of suits that the new
 * owner's team holds completely with the number needed.
 */
namespace Mercavia;

/// <summary>Won with several whole suits.</summary>
/// <param name="excludingSuits">These suits don't count.</param>
public sealed class TrippleMonopolyWinCondition(
    Map map,
    CellsUpdateManager updates,
    IReadOnlySet<CellSuit> excludingSuits,
    int numberOfTripplesToWin,
    Action winCallback,
    Action<Player> almostWinCallback
) : CellsWinCondition(map, updates, winCallback, almostWinCallback)
{
    protected override int CountMissing(Cell changed, Player owner)
    {
        if (excludingSuits.Contains(changed.CellData.SuitId))
            return Many;
        // Pairs each counted suit with the number of its cells that the team lacks; 0 means the
        // suit is whole.
        var missing = Map.GetAllCells()
            .Where(cell => !excludingSuits.Contains(cell.CellData.SuitId))
            .GroupBy(cell => cell.CellData.SuitId, (suit, cells) => (suit, Count: cells.Count(cell => cell.Team != owner.Team)))
            .ToList();
        int completed = missing.Count(suit => suit.Count == 0);
        // With 3 suits to win, two whole ones and a single cell lacking in the changed suit give
        // 1. If that last cell lies in another suit the result is Many, so an unrelated purchase
        // doesn't repeat the near win.
        return completed >= numberOfTripplesToWin ? 0
            : completed == numberOfTripplesToWin - 1 && missing.Contains((changed.CellData.SuitId, 1)) ? 1
            : Many;
    }
}
