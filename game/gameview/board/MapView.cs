using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The board on the screen: the view of every cell, by its id.</summary>
public sealed class MapView(CellViewFactory factory, Timeline timeline)
{
    /// <summary>In the order of the map.</summary>
    readonly List<(int Id, CellView View)> _cells = [];

    public IReadOnlyList<int> CellsViewIds => [.. _cells.Select(cell => cell.Id)];

    /// <summary>Width and height of the board.</summary>
    public Vector2 MapSize
    {
        get
        {
            if (_cells.Count == 0)
                return Vector2.Zero;
            var points = _cells.SelectMany(cell => cell.View.Dimensions.Select(point => cell.View.Transform.Position + point)).ToArray();
            return new Vector2(points.Max(p => p.X) - points.Min(p => p.X), points.Max(p => p.Y) - points.Min(p => p.Y));
        }
    }

    /// <summary>Lays out a map below a parent and fits the camera to it. An earlier one is forgotten.</summary>
    public void Initialize(Map map, ICameraService camera, SceneObject locationParent)
    {
        _cells.Clear();
        var places = BoardLayout.Lay([.. map.Cells.Select(factory.ShapeOf)]);
        int[] orders = BoardLayout.Order(places);
        for (int i = 0; i < places.Length; i++)
        {
            var view = factory.Create(map.Cells[i], places[i], locationParent, timeline);
            view.Order = orders[i];
            _cells.Add((map.Cells[i].Id, view));
        }
        camera.SetCameraToDefaultOnBoardSettings(MapSize);
    }

    public CellView GetCellViewById(int id) =>
        _cells.Find(cell => cell.Id == id).View ?? throw new KeyNotFoundException($"Key {id} not found");

    public void SetForAllBlinkOff()
    {
        foreach (var (_, view) in _cells)
        {
            view.SetBlink(false);
            view.HideDiceNumber();
        }
    }

    /// <summary>Views of those ids that there are, in the order of the board.</summary>
    public IReadOnlyList<CellView> GetCellsByIds(IReadOnlyCollection<int> ids) => [.. _cells.Where(cell => ids.Contains(cell.Id)).Select(cell => cell.View)];
}
