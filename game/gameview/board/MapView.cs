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

    /// <summary>Lays out a map below a parent and fits the camera to it. An earlier one goes.</summary>
    void Initialize(Map map, ICameraService cameraService, SceneObject locationParent);

    ICellView GetCellViewById(int id);

    void SetForAllBlinkOff();

    /// <summary>Views of those ids that there are, in the order of the board.</summary>
    ICellView[] GetCellsByIds(IReadOnlyCollection<int> ids);
}

public sealed class MapView(CellViewFactory cellViewFactory, ITimeline timeline) : IMapView
{
    readonly List<(int Id, ICellView View)> _cells = [];
    CellPreinitData[] _places = [];
    BoardSight? _sight;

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
        // Others have put things below the same parent.
        foreach (var (_, view) in _cells)
            view.Transform.Object.Destroy();
        _cells.Clear();
        var places = BoardLayout.Lay([.. map.GetAllCells().Select(cellViewFactory.GetDimensions)]);
        int[] orders = BoardLayout.Order(places);
        for (int i = 0; i < places.Length; i++)
        {
            var view = cellViewFactory.Create(new CellViewCreateData(map.GetAllCells()[i], places[i], locationParent, timeline));
            view.Order = orders[i];
            _cells.Add((map.GetAllCells()[i].Id, view));
        }
        _places = places;
        AddSight(locationParent);
        cameraService.SetCameraToDefaultOnBoardSettings(MapSize);
    }

    /// <summary>Shows one cell anew where it stands: it has become another kind, of the same size.</summary>
    public void Renew(Cell cell)
    {
        int index = _cells.FindIndex(each => each.Id == cell.Id);
        var old = _cells[index].View;
        var parent = old.Transform.Object.Parent!;
        var view = cellViewFactory.Create(new CellViewCreateData(cell, _places[index], parent, timeline));
        view.Order = old.Order;
        // A late picture would leave a hole in the board.
        foreach (var picture in view.Transform.Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true))
            picture.CanWait = false;
        old.Transform.Object.Destroy();
        _cells[index] = (cell.Id, view);
        AddSight(parent);
    }

    void AddSight(SceneObject parent)
    {
        _sight?.Object.Destroy();
        _sight = new BoardSight(_cells.Select(cell => cell.View).OfType<CellView>());
        parent.AddChild("Sight").Add(_sight);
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
