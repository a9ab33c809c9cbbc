/*
 * Checks rows, columns, grids and fitted sizes by the rectangles they produce. Tests set up boxes
 * with layout parts on a Desk, step the world, which carries out the layouts that were marked, and
 * compare Desk.Area, measured from the parent's upper left corner with y down. Only Rebuild does
 * the work before the next step. Letters stands in for a text with plain numbers, so every
 * expected size can be worked out by hand.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public class LayoutTests
{
    /// <summary>Letters of 10 by 20 that break at the rectangle's width.</summary>
    sealed class Letters : Component, IMeasured
    {
        /// <summary>
        /// Whoever changes the contents must mark the rectangle, or the layout would keep the old
        /// measure.
        /// </summary>
        public int Count
        {
            get;
            set
            {
                field = value;
                World.Layout.Mark(Rect);
            }
        }

        /// <summary>
        /// Counts the calls for both axes, so that a test can tell whether a layout was worked out
        /// again.
        /// </summary>
        public int Measured { get; private set; }

        /// <summary>
        /// The first number is the least size, the second the wanted one. The height depends on the
        /// present width, so widths must be settled before heights are asked for: 25 letters at a
        /// width of 100 make 3 lines, 60 high. The lower bound of 10 keeps a width of 0 from
        /// dividing by zero.
        /// </summary>
        public Extent? Measure(Axis axis)
        {
            Measured++;
            return axis == Axis.Horizontal
                ? new Extent(10, Count * 10)
                : new Extent(20, 20 * MathF.Ceiling(Count * 10 / Math.Max(10, Rect.Width)));
        }
    }

    static Letters Text(SceneObject parent, int count)
    {
        var letters = parent.AddRect("text").Add<Letters>();
        letters.Count = count;
        return letters;
    }

    [Fact]
    public void A_row_places_children_by_their_own_size_their_contents_and_what_elements_say()
    {
        using var desk = new Desk();
        var box = desk.Box("row", 0, 0, 400, 100);
        var row = box.Add<RowLayout>();
        row.Padding = new Padding(10, 5, 20, 5);
        row.Spacing = 10;
        var icon = desk.Box("icon", 0, 0, 40, 30, box);
        var text = Text(box, 5);
        var rest = box.AddRect("rest");
        var element = rest.Add<LayoutElement>();
        element.FlexibleWidth = 1;
        element.PreferredHeight = 60;
        desk.Step();
        Assert.Equal(SKRect.Create(10, 5, 40, 30), Desk.Area(icon));
        Assert.Equal(SKRect.Create(60, 5, 50, 20), Desk.Area(text.Object));
        // The flexible child gets what is left: 400 less 20 of padding on the right, less the 120
        // where it begins, makes 260.
        Assert.Equal(SKRect.Create(120, 5, 260, 60), Desk.Area(rest));

        row.Alignment = Alignment.LowerRight;
        row.Reversed = true;
        element.Ignored = true;
        icon.Rect.Width = 50;
        desk.Step();
        // The ignored child no longer counts. From the right edge at 380 the icon takes 50 and
        // begins at 330; after the spacing of 10 the text begins at 270. Both stand on the lower
        // padding, at 95.
        Assert.Equal(SKRect.Create(330, 65, 50, 30), Desk.Area(icon));
        Assert.Equal(SKRect.Create(270, 75, 50, 20), Desk.Area(text.Object));

        // Switched off, it leaves everything where it is.
        row.Enabled = false;
        icon.Rect.AnchoredPosition += new Vector2(7, 0);
        icon.Rect.Height = 31;
        desk.Step();
        Assert.Equal(337, Desk.Area(icon).Left);
        Assert.Equal(270, Desk.Area(text.Object).Left);
    }

    [Fact]
    public void Children_shrink_towards_their_least_size_and_stretch_back_to_their_own()
    {
        using var desk = new Desk();
        var box = desk.Box("column", 0, 0, 100, 100);
        var column = box.Add<ColumnLayout>();
        column.StretchesWidth = column.StretchesHeight = true;
        var a = desk.Box("a", 0, 0, 30, 20, box);
        var b = desk.Box("b", 0, 0, 30, 40, box);
        desk.Step();
        // The children want 60 of 100, and the spare 40 is shared equally, 20 for each.
        Assert.Equal((SKRect.Create(0, 0, 100, 40), SKRect.Create(0, 40, 100, 60)), (Desk.Area(a), Desk.Area(b)));
        // Their own sizes must have been kept apart from the stretched ones, or there would be
        // nothing to return to.
        column.StretchesWidth = column.StretchesHeight = false;
        desk.Step();
        Assert.Equal((SKRect.Create(0, 0, 30, 20), SKRect.Create(0, 20, 30, 40)), (Desk.Area(a), Desk.Area(b)));
        a.Add<LayoutElement>().MinHeight = 5;
        b.Add<LayoutElement>().MinHeight = 20;
        b.Rect.Height = 115;
        desk.Step();
        // 135 wanted, 25 at least, 100 there: each gives up 35/110 of what it can spare.
        Assert.Equal(20 - 15 * 35f / 110, Desk.Area(a).Height, 3);
        Assert.Equal(115 - 95 * 35f / 110, Desk.Area(b).Height, 3);
    }

    [Fact]
    public void A_text_set_in_the_line_before_is_measured_by_a_rebuild_and_otherwise_once_a_frame()
    {
        using var desk = new Desk();
        // A bubble that grows with its text up to 100, then with its lines; the box below moves down.
        var list = desk.Box("list", 0, 0, 300, 300);
        list.Add<ColumnLayout>();
        var bubble = list.AddRect("bubble");
        bubble.Add<ColumnLayout>().Padding = new Padding(5);
        var fitter = bubble.Add<SizeFitter>();
        fitter.FitsWidth = fitter.FitsHeight = true;
        fitter.MaxWidth = 110;
        var text = Text(bubble, 3);
        var below = desk.Box("below", 0, 0, 10, 10, list);
        desk.Step();
        // Three letters are 30 by 20, and 5 of padding on each side makes 40 by 30.
        Assert.Equal(SKRect.Create(0, 0, 40, 30), Desk.Area(bubble));

        text.Count = 25;
        // The rebuild is asked for the bubble but must reach its list as well, since the box below
        // moves. The 250 wanted are cut to 110 with padding, which leaves 100 for the text and so
        // 3 lines: 60 and 10 make 70.
        desk.World.Layout.Rebuild(bubble.Rect);
        Assert.Equal(SKRect.Create(0, 0, 110, 70), Desk.Area(bubble));
        Assert.Equal(SKRect.Create(5, 5, 100, 60), Desk.Area(text.Object));
        Assert.Equal(70, Desk.Area(below).Top);

        desk.Step();
        int before = text.Measured;
        desk.Step(3);
        // Three frames without a change must not measure anything again.
        Assert.Equal(before, text.Measured);
        bubble.Active = false;
        desk.Step();
        Assert.Equal(0, Desk.Area(below).Top);
    }

    /// <summary>
    /// Cells of 100 with gaps of 10 need 320 for three columns, so 319 gives two and 325 gives
    /// three. Fixed columns hold even at a width of 0. Two rows for five cells make three columns,
    /// filled line by line or, with byColumns, downwards first. A count of 0 is taken as 1.
    /// </summary>
    [Theory]
    [InlineData(null, null, false, 319, "0,0 110,0 0,60 110,60 0,120")]
    [InlineData(null, null, false, 325, "0,0 110,0 220,0 0,60 110,60")]
    [InlineData(2, null, false, 0, "0,0 110,0 0,60 110,60 0,120")]
    [InlineData(null, 2, false, 500, "0,0 110,0 220,0 0,60 110,60")]
    [InlineData(null, 2, true, 500, "0,0 0,60 110,0 110,60 220,0")]
    [InlineData(0, null, false, 500, "0,0 0,60 0,120 0,180 0,240")]
    public void A_grid_fills_its_lines(int? columns, int? rows, bool byColumns, float width, string expected)
    {
        using var desk = new Desk();
        var box = desk.Box("grid", 0, 0, width, 400);
        var grid = box.Add<GridLayout>();
        (grid.Columns, grid.Rows, grid.ByColumns) = (columns, rows, byColumns);
        (grid.CellSize, grid.Spacing) = (new Vector2(100, 50), new Vector2(10));
        var cells = Enumerable.Range(0, 5).Select(i => desk.Box($"{i}", 0, 0, 7, 7, box)).ToArray();
        desk.Step();
        Assert.Equal(
            expected,
            string.Join(" ", cells.Select(cell => FormattableString.Invariant($"{Desk.Area(cell).Left},{Desk.Area(cell).Top}")))
        );
        // The cell size replaces the 7 by 7 the boxes came with.
        Assert.Equal(new Vector2(100, 50), cells[4].Rect.Size);
    }

    [Fact]
    public void Absurd_sizes_and_faulty_parts_neither_hang_nor_spread()
    {
        using var desk = new Desk();
        var box = desk.Box("box", 0, 0, -50, 0);
        var row = box.Add<RowLayout>();
        row.Spacing = float.NaN;
        var a = desk.Box("a", 0, 0, 20, 10, box);
        a.Add<LayoutElement>().FlexibleWidth = float.PositiveInfinity;
        var grid = desk.Box("grid", 0, 0, 0, 0).Add<GridLayout>();
        grid.CellSize = grid.Spacing = Vector2.Zero;
        var cell = desk.Box("cell", 0, 0, 1, 1, grid.Object);
        // It grows whenever it is arranged, for ever.
        a.Rect.SizeChanged += () => row.Padding = new Padding(row.Padding.Left + 1);
        a.Rect.SizeChanged += () => throw new InvalidOperationException("broken");
        a.Rect.Size = new Vector2(float.NaN, 33);
        desk.Step(3);
        Assert.Equal(33, a.Rect.Height);
        // The comparison with 0 is also false for NaN, so it shows that the NaN width was not
        // taken over.
        Assert.True(float.IsFinite(a.Rect.Position.X) && float.IsFinite(cell.Rect.Position.X) && a.Rect.Width >= 0);
        Assert.NotEmpty(desk.Faults);
        // With sound numbers again, nothing of the earlier NaN may be left in the positions.
        row.Spacing = 0;
        row.Padding = default;
        desk.Step();
        Assert.True(float.IsFinite(a.Rect.AnchoredPosition.X));
    }

    [Fact]
    public void A_window_can_change_its_size_while_things_move()
    {
        using var desk = new Desk();
        var screen = desk.World.Screen;
        var bar = desk.Canvas.AddRect("bar").Rect.Fill(0, 980, 0, 0);
        var row = bar.Object.Add<RowLayout>();
        row.StretchesWidth = true;
        var (left, right) = (desk.Box("left", 0, 0, 0, 50, bar.Object), desk.Box("right", 0, 0, 0, 50, bar.Object));
        var sign = desk.Box("sign", 0, 0, 100, 100).Rect.At(1, 0, 0, 0, 100, 100);
        desk.Step();
        // The slide takes .2 seconds, and the four sizes with 3 frames of .02 each take .24, so
        // the window changes while it is under way and it ends at the last size.
        sign.SlideTo(new Vector2(-200, -300), .2f);
        foreach (var (width, height) in new[] { (1280, 720), (1000, 1000), (2560, 1080), (700, 360) })
        {
            screen.Resize(width, height);
            desk.Step(3);
            // A window higher than wide shows more height, never less width.
            float wide = Math.Max(1920, 1080f * width / height);
            Assert.Equal(wide, bar.Width, .1f);
            // Both boxes have no width of their own, so the stretching row gives each half, and
            // the middle of the right one lies at three quarters of the window.
            Assert.Equal((wide / 2, wide / 2), (left.Rect.Width, right.Rect.Width));
            Assert.Equal(width * .75f, desk.PixelOf(right).X, .5f);
            Assert.Same(right, desk.World.Pointers.HitAt(desk.PixelOf(right))?.Object);
        }
        Assert.Equal(new Vector2(-200, -300), sign.AnchoredPosition);
        // The middle of the sign is 250 from the right edge, 200 of slide and 50 of half its
        // width, drawn at 360/1080, a third: 700 less 83.3.
        Assert.Equal(700 - 250 * 360 / 1080f, desk.PixelOf(sign.Object).X, .5f);
        Assert.Empty(desk.Faults);
    }
}
