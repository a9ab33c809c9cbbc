using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The board while cells are picked: those that may be picked stand out of it in the light, and the one under the pointer shines. Add it to
/// the view of the window that asks: it ends with it.
/// </summary>
public sealed class CellPicking : Component
{
    GameView _match = null!;
    ICellView[] _cells = [];

    /// <param name="followsPointer">Otherwise the cells shine all the time.</param>
    public static CellPicking Add(SceneObject view, GameView match, IReadOnlyList<int> cellIds, bool followsPointer = true)
    {
        var picking = view.Add<CellPicking>();
        (picking._match, picking._cells) = (match, match.MapView.GetCellsByIds([.. cellIds]));
        foreach (var cell in picking._cells)
        {
            cell.Extrude(true);
            if (!followsPointer)
                cell.SetHighlighted(true);
        }
        match.SetMouseHandler(followsPointer ? static (cell, isUnderPointer) => cell.SetHighlighted(isUnderPointer) : null);
        BoardLight.Add(view, match, cellIds);
        return picking;
    }

    /// <summary>The board is as it was. The view may still be on its way out.</summary>
    public void End()
    {
        if (_cells.Length == 0)
            return;
        foreach (var cell in _cells)
            cell.Extrude(false);
        _cells = [];
        foreach (int id in _match.MapView.CellsViewIds)
            _match.MapView.GetCellViewById(id).SetHighlighted(false);
        _match.SetMouseHandler(null);
    }

    protected override void OnDestroy() => End();
}
