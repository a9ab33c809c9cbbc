/*
 * Checks a DynamicScroll, which shows long lists on a small pool of rows that it fills again and
 * again. Open builds canvas, scroll rect, viewport and list, and has to come first, since the
 * other members read _scroll and _list. Step lets frames pass, and Seen then reads the active rows
 * and their places from the scene, not from the list's own bookkeeping. Changes go through
 * World.Do.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.UI;

public sealed class ListTests : IDisposable
{
    /// <summary>
    /// One row takes 115 with its gap, so a view of 400 has rows at 0, 115, 230 and 345. Open
    /// doesn't hand Spacing to the list: it has to match the gap that the list uses by itself. Seen
    /// measures from the middle of the viewport, so a corner at 85 starts at 200 - 85 = 115.
    /// </summary>
    const float Height = 100,
        Spacing = 15,
        View = 400;

    readonly World _world = new();
    DynamicScrollRect _scroll = null!;
    DynamicScroll<string, Row> _list = null!;

    public void Dispose() => _world.Dispose();

    sealed class Row : DynamicScrollObject<string>
    {
        /// <summary>
        /// Keeps its last text when the row is hidden, so whoever looks for a row by it may have to
        /// ask for Active too.
        /// </summary>
        public string Shown { get; private set; } = "";

        public override void UpdateScrollObject(string item, int index) => Shown = item;
    }

    /// <summary>The rows in view, from the top or the left, with their places in the viewport.</summary>
    IEnumerable<(string Item, float Start)> Seen =>
        from row in _list.ObjectPool
        where row.Object.Active
        let corner = _scroll.Viewport!.TryToLocal(row.Rect.WorldCorners[1], out var p) ? p : default
        let start = _scroll.Vertical ? View / 2 - corner.Y : corner.X + View / 2
        orderby start
        select (row.Shown, MathF.Round(start, 1));

    /// <summary>
    /// Fills the list with the texts "0" to count - 1. Without staysInSight no item equals null,
    /// and no row is held in view.
    /// </summary>
    void Open(
        int count,
        bool vertical = true,
        ScrollMovement movement = ScrollMovement.Clamped,
        int columns = 1,
        string? staysInSight = null
    ) =>
        _world.Do(() =>
        {
            var canvas = new Template("Canvas", root => root.Add<Canvas>()).Instantiate(_world);
            _scroll = canvas.AddRect("Scroll").Add<DynamicScrollRect>();
            (_scroll.Vertical, _scroll.Horizontal, _scroll.Movement) = (vertical, !vertical, movement);
            _scroll.Rect.Size = new Vector2(View);
            _scroll.Viewport = _scroll.Object.AddRect("Viewport").Rect.Fill();
            _scroll.Viewport.Object.Add<RectClip>();
            _scroll.Content = _scroll.Viewport.Object.AddRect("Content").Rect;
            _list = new() { Columns = columns, StaysInSight = item => item == staysInSight };
            _list.Initiate(_scroll, [.. Enumerable.Range(0, count).Select(i => $"{i}")], 0, new Template("Row", root =>
                {
                    root.Rect.Size = new Vector2(Height);
                    root.Add<Row>();
                    root.Add<Button>();
                    root.Add<HitArea>();
                }));
        });

    void Step(int frames = 1)
    {
        // Sixty steps are a second, so Step(30) covers half of one.
        for (int i = 0; i < frames; i++)
            _world.Step(1 / 60.0);
    }

    [Fact]
    public void A_grid_of_any_length_has_a_handful_of_tiles()
    {
        Open(1000, columns: 3);
        Step();
        // Subset takes the larger set first: these four must be among the tiles seen. Item 11 is
        // the last tile of the fourth row.
        Assert.Subset(Seen.Select(row => row.Item).ToHashSet(), new HashSet<string> { "0", "1", "2", "11" });
        // Three tiles of 100 leave 100 of the 400 free, which makes two gaps of 50. With 20 less
        // room the gaps shrink to 40.
        Assert.Equal([0, 150, 300], Columns());
        // A scrollbar takes its room.
        _scroll.Viewport!.OffsetMax = new(-20, 0);
        Assert.Equal([0, 140, 280], Columns());
        _world.Do(() => _list.MoveToIndex(999, totalTime: .1f));
        Step(20);
        Assert.Contains("999", Seen.Select(row => row.Item));
        Assert.Equal(View, Seen.Last().Start + Height);
        // Four or five rows of three tiles serve all thousand items.
        Assert.InRange(_list.ObjectPool.Count, 12, 15);

        // Goes by CurrentIndex to find the first three tiles, and measures from the left edge of
        // the scroll rect, which stays put when the viewport shrinks.
        IEnumerable<float> Columns() =>
            from row in _list.ObjectPool
            where row.CurrentIndex is >= 0 and < 3
            orderby row.CurrentIndex
            select row.Rect.WorldCorners[0].X - _scroll.Rect.WorldCorners[0].X;
    }

    /// <summary>
    /// Item 50 is the one held in view. From item 0 on it would lie far below, so it stops at the
    /// lower edge, 400 - 100 = 300. From 48 on it has its usual place, 2 * 115 = 230. From 80 on it
    /// would be gone above, so it stops at 0.
    /// </summary>
    [Theory]
    [InlineData(0, View - Height), InlineData(48, (50 - 48) * (Height + Spacing)), InlineData(80, 0)]
    public void One_row_never_leaves_the_view_and_joins_the_others_where_it_belongs(int first, float expected)
    {
        Open(100, staysInSight: "50");
        _world.Do(() => _list.ChangeList([.. Enumerable.Range(0, 100).Select(i => $"{i}")], first));
        Step();
        // At the edges it reaches a hair beyond.
        Assert.Equal(expected, Seen.Single(row => row.Item == "50").Start, tolerance: 2f);
        // It lies over those that it hides.
        var own = _list.ObjectPool.Single(row => row.Shown == "50" && row.Object.Active);
        var corners = own.Rect.WorldCorners;
        // Corners 0 and 2 lie across from each other, so half their sum is the middle of the row.
        var middle = _world.Camera.ToScreen(new Vector3((corners[0] + corners[2]) / 2, 0));
        Assert.Equal(own.Object, _world.Pointers.HitAt(middle)?.Object);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Ten_thousand_items_pass_by_on_a_few_rows_and_the_ends_rest_whole_in_view(bool vertical)
    {
        Open(10_000, vertical);
        Step();
        Assert.Equal([("0", 0), ("1", 115), ("2", 230), ("3", 345)], Seen);
        int rows = _list.ObjectPool.Count;
        // The directions say where the content moves: to go on in the list, it moves up or to the
        // left.
        var (on, back) = vertical ? (ScrollDirection.Up, ScrollDirection.Down) : (ScrollDirection.Left, ScrollDirection.Right);
        Assert.Equal((true, false), (_list.CanMove(on), _list.CanMove(back)));
        for (int i = 0; i < 200; i++)
        {
            // Set anew in each frame, this asks for some 8300 units a frame, about 72 rows, so the
            // whole pool has to be filled again each time. Two hundred such frames cover more than
            // the 1,150,000 units of the list and reach its end.
            _scroll.Velocity = vertical ? new(0, 500_000) : new(-500_000, 0);
            Step();
            // The last argument is a tolerance: three to five rows may touch the view.
            Assert.Equal(4, Seen.Count(row => row.Start is > -Height and < View), 1f);
        }
        for (int i = 0; i < 200; i++)
            Step();
        Assert.Equal(("9999", View - Height), Seen.Last());
        Assert.Equal((false, true), (_list.CanMove(on), _list.CanMove(back)));
        // The fast run must not have added rows to the pool.
        Assert.Equal(rows, _list.ObjectPool.Count);
        Assert.InRange(rows, 4, 6);
    }

    [Fact]
    public void Pulled_over_its_end_an_elastic_list_springs_back_and_then_rests()
    {
        Open(20, movement: ScrollMovement.Elastic);
        int rests = 0;
        _scroll.Rested.Add(() => rests++);
        Step();
        // Pulls the content 90 down, so a gap opens above the first row. Two frames later it may
        // have shrunk but must not be closed yet.
        _world.Do(() => _scroll.Content!.AnchoredPosition = new(0, -90));
        Step(2);
        Assert.InRange(Seen.First().Start, 1, 90);
        Step(120);
        Assert.Equal(("0", 0), Seen.First());
        // Rested comes once, not in each of the frames in which the list stands still.
        Assert.Equal(1, rests);
    }

    [Fact]
    public void It_glides_to_an_item_and_knows_the_one_in_the_middle()
    {
        Open(20);
        _world.Do(() => _list.MoveToIndex(10, .5f));
        Step(40);
        // A target is brought to the middle, (400 - 100) / 2 = 150. Item 19 further down is the
        // last and can't get there, so it ends at the lower edge.
        Assert.Contains(("10", (View - Height) / 2), Seen);
        Assert.Equal("10", _list.CentralizedObject!.Shown);
        Assert.True(_list.ObjectPool.Single(row => row.IsCentralized).Shown == "10");
        _world.Do(() => _list.MoveToIndex(19, 0));
        Step(2);
        Assert.Equal(("19", View - Height), Seen.Last());
        _world.Do(() => Assert.Throws<ArgumentOutOfRangeException>(() => _list.MoveToIndex(20, 0)));
    }

    [Fact]
    public void Keys_go_from_row_to_row_past_the_ends_of_the_view()
    {
        Open(30);
        Step();
        for (int i = 0; i < 30; i++)
        {
            _world.Input.Keyboard[Key.Tab].Set(true);
            Step();
            // The key has to come up again before it can count as pressed anew. The frames after
            // it give the list time to scroll.
            _world.Input.Keyboard[Key.Tab].Set(false);
            Step(20);
            // Rows are used again for other items, so the selection is compared by the text it
            // shows, not by the row.
            Assert.Equal($"{i}", _world.Selection.Current!.Get<Row>()!.Shown);
        }
    }

    [Fact]
    public void It_stays_in_place_when_its_items_change_and_comes_back_when_they_get_few()
    {
        Open(100);
        _world.Do(() =>
        {
            _list.MoveToIndex(50, 0);
            // Lets the jump take effect before the items change.
            _world.Step(.01);
            // With -1 the list keeps its place. The mark on each text proves that the rows were
            // filled again.
            _list.ChangeList([.. Enumerable.Range(0, 100).Select(i => $"{i}'")], -1);
        });
        Assert.Contains(("50'", (View - Height) / 2), Seen);
        _world.Do(() => _list.ShowOnlyTopElements(3));
        Assert.Equal([("0'", 0), ("1'", 115), ("2'", 230)], Seen);
        _world.Do(() => _list.HideAllElements());
        Assert.Empty(Seen);
        _world.Do(() => _list.ShowAllElements());
        Assert.Equal(4, Seen.Count());
    }

    [Fact]
    public void What_stands_before_and_behind_the_rows_scrolls_along()
    {
        Open(20);
        _world.Do(() =>
        {
            (_scroll.StartAdditionalContent, _scroll.EndAdditionalContent) = (Extra(50), Extra(70));
            // The extras are set first, and the grid is then laid out again around them.
            _list.ResetGrid();
        });
        Step();
        // The first row starts after the extra of 50 and one gap, at 65. At the end the same sum
        // gives 400 - 70 - 15 - 100 = 215.
        Assert.Equal(("0", 50 + Spacing), Seen.First());
        _world.Do(() => _list.MoveToIndex(19, timePerElement: .01f));
        Step(30);
        Assert.Equal(("19", View - 70 - Spacing - Height), Seen.Last());
        Assert.Equal(-View / 2, _scroll.Viewport!.TryToLocal(_scroll.EndAdditionalContent!.WorldCorners[0], out var low) ? low.Y : 0, 1);

        RectTransform Extra(float height)
        {
            var extra = _scroll.Content!.Object.AddRect("Extra").Rect;
            extra.Size = new(100, height);
            return extra;
        }
    }

    [Fact]
    public void It_follows_the_focus_until_the_row_is_whole_in_view()
    {
        Open(20);
        Step();
        // Item 3 starts at 345 and sticks out by 45 below. Bringing it in pushes item 0 out above,
        // which the second round brings back with a negative step.
        foreach (var (item, step) in new[] { ("3", 8), ("0", -8) })
        {
            Assert.DoesNotContain(Seen, seen => seen.Item == item && seen.Start is >= 0 and <= View - Height);
            _world.Do(() => _scroll.SetCurrentActiveOjbect(_list.ObjectPool.Single(row => row.Shown == item).Object, step));
            Step(30);
            Assert.Contains(Seen, seen => seen.Item == item && seen.Start is >= 0 and <= View - Height);
        }
    }
}
