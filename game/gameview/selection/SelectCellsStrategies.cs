using System.Numerics;

namespace Mercavia;

/// <summary>What a press on the board picks.</summary>
public interface ISelectCellsStrategy
{
    /// <summary>All that were picked, when the choice ends.</summary>
    event Action<IReadOnlyList<int>>? SelectedCells;

    event Action<int>? Selected;

    event Action<int>? DeSelected;

    /// <summary>From now on only these can be picked.</summary>
    void SetCells(IReadOnlyList<int> ids);

    /// <param name="point">In the world.</param>
    void OnClick(Vector2 point);

    void EndSelect();
}

public abstract class BaseSelectCellsStrategy(IMapView mapView) : ISelectCellsStrategy
{
    IReadOnlyList<int> _ids = [];

    protected IMapView MapView { get; } = mapView;

    protected bool IsEmpty => _ids.Count == 0;

    public event Action<IReadOnlyList<int>>? SelectedCells;
    public event Action<int>? Selected;
    public event Action<int>? DeSelected;

    public virtual void SetCells(IReadOnlyList<int> ids) => _ids = ids;

    public abstract void OnClick(Vector2 point);

    public virtual void EndSelect() { }

    /// <summary>Cells at a point that can be picked, in the order in which they were given. Neighbours may share it.</summary>
    protected IEnumerable<int> CellsAt(Vector2 point) => _ids.Where(id => MapView.GetCellViewById(id).IsPointOverlap(point));

    protected void Select(int id) => Selected?.Invoke(id);

    protected void Deselect(int id) => DeSelected?.Invoke(id);

    protected void Finish(IReadOnlyList<int> ids) => SelectedCells?.Invoke(ids);
}

/// <summary>Every press picks a cell.</summary>
public class SingleSelectStrategy(IMapView mapView) : BaseSelectCellsStrategy(mapView)
{
    public override void OnClick(Vector2 point)
    {
        if (CellsAt(point).Cast<int?>().FirstOrDefault() is { } id)
            Select(id);
    }
}

/// <summary>Nobody asks for a cell: any can be looked at.</summary>
public sealed class DefaultSelectCellsStrategy(IMapView mapView) : SingleSelectStrategy(mapView)
{
    public override void OnClick(Vector2 point)
    {
        if (IsEmpty)
            SetCells(MapView.CellsViewIds);
        base.OnClick(point);
    }
}

/// <summary>A press picks a cell or gives it up again; what is picked in the end counts.</summary>
public sealed class MultipleSelectCellsStrategy(IMapView mapView) : BaseSelectCellsStrategy(mapView)
{
    readonly List<int> _picked = [];

    public override void SetCells(IReadOnlyList<int> ids)
    {
        base.SetCells(ids);
        _picked.Clear();
    }

    public override void OnClick(Vector2 point)
    {
        foreach (int id in CellsAt(point))
            if (_picked.Remove(id))
                Deselect(id);
            else
            {
                _picked.Add(id);
                Select(id);
            }
    }

    public override void EndSelect()
    {
        Finish([.. _picked]);
        _picked.Clear();
    }
}

/// <summary>Nothing can be picked.</summary>
public sealed class DummySelectCellsStrategy(IMapView mapView) : BaseSelectCellsStrategy(mapView)
{
    public override void OnClick(Vector2 point) { }
}
