namespace Mercavia;

/// <summary>Won with all cells of one side of the board.</summary>
/// <param name="excludingSuits">Cells of these suits don't count.</param>
public sealed class LineMonopoly_WinCondition(
    Map map,
    CellsUpdateManager updates,
    IReadOnlySet<CellSuit> excludingSuits,
    Action winCallback,
    Action<Player> almostWinCallback
) : CellsWinCondition(map, updates, winCallback, almostWinCallback)
{
    protected override int CountMissing(Cell changed, Player owner) =>
        CountMissing(owner, cell => cell.CellData.LineId == changed.CellData.LineId && !excludingSuits.Contains(cell.CellData.SuitId));
}
