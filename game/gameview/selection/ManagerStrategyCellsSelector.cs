using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets cells be picked on the board itself, as the match asks for them at the moment, and tells it which were.</summary>
public sealed class ManagerStrategyCellsSelector : Component
{
    /// <summary>Seconds after which a press answers a question for a cell: by then it has been seen.</summary>
    const double TimeToRead = .6;

    double _answersFrom;
    Dictionary<TypeOfSelectCellsStrategy, ISelectCellsStrategy> _strategies = null!;
    CellsSelectorController _controller = null!;
    ISelectCellsStrategy _current = null!;
    IMapView _mapView = null!;

    /// <summary>The water was pressed, beside all cells.</summary>
    public event Action? PressedBeside;

    public void Initialize(IMapView mapView, CellsSelectorController controller)
    {
        _mapView = mapView;
        _strategies = new()
        {
            [TypeOfSelectCellsStrategy.Undefined] = new DummySelectCellsStrategy(mapView),
            [TypeOfSelectCellsStrategy.Default] = new DefaultSelectCellsStrategy(mapView),
            [TypeOfSelectCellsStrategy.Single] = new SingleSelectStrategy(mapView),
            [TypeOfSelectCellsStrategy.Multiple] = new MultipleSelectCellsStrategy(mapView),
        };
        foreach (var strategy in _strategies.Values)
        {
            strategy.Selected += id => controller.SetSelectedCells([id]);
            strategy.SelectedCells += controller.SetSelectedCells;
        }
        _current = _strategies[TypeOfSelectCellsStrategy.Default];
        _controller = controller;
        controller.StrategyChanged += ChangeStrategy;
    }

    /// <summary>The player has picked all that he wants.</summary>
    public void EndSelectCurrent() => _current.EndSelect();

    /// <summary>Something was pressed on the board.</summary>
    /// <param name="point">In the world.</param>
    public void Press(Vector2 point)
    {
        if (World.Clock.RealTime < _answersFrom)
            return;
        if (_mapView.CellsViewIds.Any(id => _mapView.GetCellViewById(id).IsPointOverlap(point)))
            _current.OnClick(point);
        else
            PressedBeside.Raise(World);
    }

    // A mouse press is a touch as well.
    protected override void OnUpdate()
    {
        if (World.Input.Touches.Now is [{ Phase: TouchPhase.Began, Position: var pixel }, ..] && !World.Pointers.IsOverCanvas(pixel))
            Press(World.Camera.ToWorld(pixel));
    }

    protected override void OnDestroy() => _controller?.StrategyChanged -= ChangeStrategy;

    void ChangeStrategy(TypeOfSelectCellsStrategy type, IReadOnlyList<int> cellIds)
    {
        _current = _strategies[type];
        _current.SetCells(cellIds);
        bool asks = type is TypeOfSelectCellsStrategy.Single or TypeOfSelectCellsStrategy.Multiple;
        _answersFrom = asks ? World.Clock.RealTime + TimeToRead : 0;
    }
}
