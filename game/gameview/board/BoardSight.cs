using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Keeps what matters in sight where high buildings stand before other cells: they turn to glass in front of pawns, lights and the pointer,
/// and the names that they cover are written elsewhere.
/// </summary>
sealed class BoardSight : Component
{
    const int Never = 99;

    /// <summary>One cell before another, and from which level on its building covers the other's name, rent and middle.</summary>
    readonly record struct Covering(CellView Front, CellView Back, int NameFrom, int RentFrom, int MiddleFrom);

    readonly CellView[] _cells;
    readonly Covering[] _coverings;

    /// <param name="cells">Where they will stay.</param>
    public BoardSight(IEnumerable<CellView> cells)
    {
        _cells = [.. cells];
        _coverings =
        [
            .. from front in _cells
            from back in _cells
            where back.Order < front.Order
            let name = FirstLevel(front, 1, back.NamePoints)
            let rent = FirstLevel(front, 2, back.RentPoints)
            let middle = FirstLevel(front, 1, new Vector2(back.Position.X, back.Position.Y))
            where name < Never || rent < Never || middle < Never
            select new Covering(front, back, name, rent, middle),
        ];
    }

    protected override void OnLateUpdate()
    {
        var pointer = World.Camera.ToWorld(World.Input.Mouse.Position);
        foreach (var cell in _cells)
        {
            bool isGlass = false,
                isNameCovered = false;
            foreach (var (front, back, nameFrom, rentFrom, middleFrom) in _coverings)
            {
                if (front == cell && front.BuildingLevel >= Math.Min(nameFrom, middleFrom))
                    isGlass |= back.IsPointOverlap(pointer) || back.MustBeSeen && front.BuildingLevel >= middleFrom;
                isNameCovered |= back == cell && (front.BuildingLevel >= nameFrom || back.IsOwned && front.BuildingLevel >= rentFrom);
            }
            cell.SetGlass(isGlass);
            cell.SetNameCovered(isNameCovered);
        }
    }

    /// <param name="enough">Of the points, to call the whole covered. Sums are short and still read when an end is hidden.</param>
    static int FirstLevel(CellView front, int enough, params Vector2[] points)
    {
        for (int level = 1; level < Architecture.Levels; level++)
            if (points.Count(point => front.WouldCover(point, level)) >= enough)
                return level;
        return Never;
    }
}
