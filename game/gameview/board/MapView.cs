using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The board on the screen: the view of every cell, by its id.</summary>
public interface IMapView
{
    /// <summary>Width and height of the board.</summary>
    Vector2 MapSize { get; }

    /// <summary>In the order of the map.</summary>
    int[] CellsViewIds { get; }

    /// <summary>Lays out a map below a parent and fits the camera to it. An earlier one is forgotten.</summary>
    void Initialize(Map map, ICameraService cameraService, SceneObject locationParent);

    ICellView GetCellViewById(int id);

    void SetForAllBlinkOff();

    /// <summary>Views of those ids that there are, in the order of the board.</summary>
    ICellView[] GetCellsByIds(IReadOnlyCollection<int> ids);
}

public sealed class MapView(CellViewFactory cellViewFactory, ITimeline timeline) : IMapView
{
    readonly List<(int Id, ICellView View)> _cells = [];

    public int[] CellsViewIds => [.. _cells.Select(cell => cell.Id)];

    public Vector2 MapSize
    {
        get
        {
            if (_cells.Count == 0)
                return Vector2.Zero;
            var points = _cells.SelectMany(cell => cell.View.GetDimensions().Select(point => cell.View.Position + point)).ToArray();
            return new Vector2(points.Max(p => p.X) - points.Min(p => p.X), points.Max(p => p.Y) - points.Min(p => p.Y));
        }
    }

    public void Initialize(Map map, ICameraService cameraService, SceneObject locationParent)
    {
        _cells.Clear();
        var places = BoardLayout.Lay([.. map.GetAllCells().Select(cellViewFactory.GetDimensions)]);
        int[] orders = BoardLayout.Order(places);
        for (int i = 0; i < places.Length; i++)
        {
            var view = cellViewFactory.Create(new CellViewCreateData(map.GetAllCells()[i], places[i], locationParent, timeline));
            view.Order = orders[i];
            _cells.Add((map.GetAllCells()[i].Id, view));
        }
        locationParent.AddChild("Sight").Add(new BoardSight(_cells.Select(cell => cell.View).OfType<CellView>()));
        cameraService.SetCameraToDefaultOnBoardSettings(MapSize);
    }

    public ICellView GetCellViewById(int id) =>
        _cells.Find(cell => cell.Id == id).View ?? throw new KeyNotFoundException($"Key {id} not found");

    public void SetForAllBlinkOff()
    {
        foreach (var (_, view) in _cells)
        {
            view.SetBlink(false);
            view.HideDiceNumber();
        }
    }

    public ICellView[] GetCellsByIds(IReadOnlyCollection<int> ids) =>
        [.. _cells.Where(cell => ids.Contains(cell.Id)).Select(cell => cell.View)];
}
