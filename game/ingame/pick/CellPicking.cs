using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The board while cells are picked: those that may be picked stand out of it in the light, and the one under the pointer shines. Add it to
/// the view of the window that asks: it ends with it.
/// </summary>
public sealed class CellPicking : Component
{
    GameView _match = null!;
    IReadOnlyList<int> _ids = [];
    ICellView[] _cells = [];
    Func<int, string>? _outcome;
    CellTag? _tag;

    /// <param name="followsPointer">Otherwise the cells shine all the time.</param>
    /// <param name="outcome">What picking a cell changes, told beside it while the pointer is there.</param>
    public static CellPicking Add(
        SceneObject view,
        GameView match,
        IReadOnlyList<int> cellIds,
        bool followsPointer = true,
        Func<int, string>? outcome = null
    )
    {
        var picking = view.Add<CellPicking>();
        (picking._match, picking._ids, picking._outcome) = (match, cellIds, outcome);
        picking._cells = match.MapView.GetCellsByIds([.. cellIds]);
        foreach (var cell in picking._cells)
        {
            cell.Extrude(true);
            if (!followsPointer)
                cell.SetHighlighted(true);
        }
        match.SetMouseHandler(followsPointer ? picking.Point : null);
        BoardLight.Add(view, match, cellIds);
        return picking;
    }

    void Point(ICellView cell, bool isUnderPointer)
    {
        int index = Array.IndexOf(_cells, cell);
        cell.SetHighlighted(isUnderPointer && index >= 0);
        if (isUnderPointer && index >= 0 && _tag?.Cell != cell)
        {
            _tag?.Object.Destroy();
            _tag = null;
            if (_outcome?.Invoke(_ids[index]) is not { Length: > 0 } words)
                return;
            _tag = CellTag.Add(Object, cell, 220);
            _tag.Glaze = Glaze.Night;
            Kit.Text(_tag.Object, TextStyle.Strong with { Weight = Weight.Black }, words)
                .On(Glaze.Night)
                .Aligned(Alignment.Center)
                .Fill(12, 0, 12, Edge.Small);
        }
        else if (!isUnderPointer && _tag?.Cell == cell)
        {
            _tag.Object.Destroy();
            _tag = null;
        }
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
