using System.Numerics;

namespace Mercavia;

/// <summary>Where a cell goes; cells of the second and fourth side are mirrored.</summary>
/// <param name="IsInFront">On one of the two lower sides, before the rest of the board.</param>
/// <param name="Corner">Counted from 0 at the bottom; -1 between them.</param>
public readonly record struct CellPreinitData(Vector3 Position, bool IsMirrored, bool IsInFront, int Corner)
{
    public Vector3 Scale => new(IsMirrored ? -1 : 1, 1, 1);
}

/// <summary>
/// Lays cells out along the four sides of a diamond, each beginning at the corner where the one before ended. The first is at the
/// bottom, from there they go up to the left, up to the right, and back down.
/// </summary>
public static class BoardLayout
{
    /// <summary>Drawing orders between two neighbours, for the parts of a cell.</summary>
    const int CELLS_SORTING_ORDER_STEP = 100;

    /// <param name="shapes">The corners of each cell, measured from its pivot.</param>
    public static CellPreinitData[] Lay(IReadOnlyList<Vector3[]> shapes)
    {
        var places = new CellPreinitData[shapes.Count];
        int side = shapes.Count / 4;
        var end = Vector3.Zero;
        for (int i = 0; i < shapes.Count; i++)
        {
            bool mirrored = i > side && i < 2 * side || i > 3 * side;
            var points = mirrored ? [.. shapes[i].Select(point => point with { X = -point.X })] : shapes[i];
            var begin =
                i == 0 ? points.MinBy(p => p.Y)
                : i <= side || i > 3 * side ? points.MaxBy(p => p.X)
                : points.MinBy(p => p.X);
            var position = end - begin;
            end = position + (i < 2 * side ? points.MaxBy(p => p.Y) : points.MinBy(p => p.Y));
            places[i] = new CellPreinitData(
                position,
                mirrored,
                i <= side || i > 3 * side,
                side > 0 && i % side == 0 && i <= 3 * side ? i / side : -1
            );
        }
        return places;
    }

    /// <summary>Drawing orders: what stands lower on the screen stands in front; of two at one height, the earlier.</summary>
    public static int[] Order(IEnumerable<CellPreinitData> places)
    {
        // Sums of many small steps miss each other by a hair.
        int[] fromBelow =
        [
            .. places
                .Select((place, index) => (Height: MathF.Round(place.Position.Y, 3), index))
                .OrderBy(p => p.Height)
                .Select(p => p.index),
        ];
        int[] orders = new int[fromBelow.Length];
        for (int i = 0; i < orders.Length; i++)
            orders[fromBelow[i]] = (orders.Length - i) * CELLS_SORTING_ORDER_STEP;
        return orders;
    }
}
