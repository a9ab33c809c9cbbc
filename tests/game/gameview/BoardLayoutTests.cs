/*
 * Checks where BoardLayout puts the cells of a ring, which of them it mirrors and in what order
 * they are drawn, using cells of one simple shape.
 */
using System.Numerics;

namespace Mercavia.Tests.GameView;

public sealed class BoardLayoutTests
{
    /// <summary>
    /// The corners run bottom, right, top, left.
    /// </summary>
    static readonly Vector3[] Diamond = [new(0, -1, 0), new(1, 0, 0), new(0, 1, 0), new(-1, 0, 0)];

    [Fact]
    public void Eight_cells_go_round_a_diamond()
    {
        var places = BoardLayout.Lay([.. Enumerable.Repeat(Diamond, 8)]);
        Assert.Equal(
            [(0, 1), (-1, 2), (-2, 3), (-1, 4), (0, 5), (1, 4), (2, 3), (1, 2)],
            places.Select(p => ((int)p.Position.X, (int)p.Position.Y))
        );
        Assert.Equal([3, 7], places.Index().Where(p => p.Item.IsMirrored).Select(p => p.Index));
        // Cells lower on the screen are drawn later: cell 0 at height 1 gets 800, cell 4 at height
        // 5 gets 100.
        Assert.Equal([800, 700, 500, 300, 100, 200, 400, 600], BoardLayout.Order(places));
    }

    /// <summary>
    /// Sides are cut by whole division: 30 / 4 gives 7, so corners lie at 0, 7, 14 and 21, and the
    /// last side takes the rest.
    /// </summary>
    [Theory]
    [InlineData(40, new[] { 0, 10, 20, 30 }, 18)]
    [InlineData(30, new[] { 0, 7, 14, 21 }, 14)]
    public void Corners_are_never_mirrored(int cells, int[] corners, int mirrored)
    {
        var places = BoardLayout.Lay([.. Enumerable.Repeat(Diamond, cells)]);
        Assert.Equal(corners, places.Index().Where(p => p.Item.Corner >= 0).Select(p => p.Index));
        Assert.All(corners, corner => Assert.False(places[corner].IsMirrored));
        Assert.Equal(mirrored, places.Count(p => p.IsMirrored));
    }
}
