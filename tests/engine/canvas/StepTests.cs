/*
 * Checks where arrow keys lead from the selected control, and that no control is left out of
 * reach. Make places buttons by their pixels, and Walk taps keys and names what is selected
 * afterwards, so the layouts can be read as maps with y growing downwards. Most tests go through
 * the keyboard and the world's Selection; the last one asks Reach directly. A step can depend on
 * the steps before it, so tests select a starting point anew where the way there must not count.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

/// <summary>Arrow keys go from control to control as eyes would.</summary>
public sealed class StepTests : IDisposable
{
    readonly Desk _desk = new();

    public void Dispose() => _desk.Dispose();

    Button Make(string name, float x, float y, float width = 100, float height = 40, SceneObject? parent = null) =>
        _desk.Box(name, x, y, width, height, parent).Add<Button>();

    string Walk(params Key[] keys)
    {
        foreach (var key in keys)
            _desk.Tap(key);
        // With nothing selected this is "", so a failed first step shows up in the comparison.
        return _desk.World.Selection.Current?.Name ?? "";
    }

    [Fact]
    public void Steps_lead_along_rows_and_to_the_next_row()
    {
        Make("tab 1", 0, 0);
        Make("tab 2", 110, 0);
        Make("switch", 250, 60, 60);
        Make("wide", 0, 160, 400);
        Make("no", 0, 220, 150);
        Make("yes", 200, 220, 150);
        Make("off", 110, 60).Interactable = false;
        // With nothing selected yet, the first key only picks the first control.
        Assert.Equal("tab 1", Walk(Key.Down));
        Assert.Equal("tab 2", Walk(Key.Right));
        // The button "off" lies straight below tab 2, but it isn't interactable and is passed
        // over.
        Assert.Equal("switch", Walk(Key.Down));
        Assert.Equal("wide", Walk(Key.Down));
        Assert.Equal("switch", Walk(Key.Up));
        Assert.Equal("yes", Walk(Key.Down, Key.Down, Key.Right));
        Assert.Equal("no", Walk(Key.Left));
        // Where nothing lies in that direction, the selection stays.
        Assert.Equal("no", Walk(Key.Left, Key.Down));
    }

    [Fact]
    public void Up_and_down_lead_to_what_is_nearest_and_never_across_the_screen()
    {
        Make("ahead", 0, 0);
        Make("beside", 160, 240, 200);
        Make("far", 1600, 200);
        Make("tile", 0, 300);
        _desk.World.Selection.Select(_desk.Canvas.Child("tile"));
        // beside is 20 above the tile and 60 aside; ahead is straight above but 260 away, and
        // loses.
        Assert.Equal("beside", Walk(Key.Up));
        _desk.Canvas.Child("beside")!.Destroy();
        _desk.World.Selection.Select(_desk.Canvas.Child("tile"));
        // far is only 60 above but 1500 aside, so the longer way straight up wins.
        Assert.Equal("ahead", Walk(Key.Up));
    }

    [Fact]
    public void A_step_to_the_side_leaves_a_window_only_for_what_lies_beside_it()
    {
        var bar = new Template("bar", static root => root.Add<Canvas>()).Instantiate(_desk.World);
        Make("gear", 110, 0, parent: bar);
        _desk.World.Selection.Select(Make("row", 0, 250).Object);
        // gear, in another canvas, is 10 to the right of the row but 210 above it, so the step
        // isn't taken.
        Assert.Equal("row", Walk(Key.Right));
        // This one is as high up but 300 to the right, and that is far enough aside to be reached.
        Make("panel", 400, 0, parent: bar);
        Assert.Equal("panel", Walk(Key.Right));
    }

    [Fact]
    public void Up_leads_to_a_note_that_lies_above_before_what_lies_far_aside()
    {
        var over = new Template("over", static root => root.Add<Canvas>()).Instantiate(_desk.World);
        var note = _desk.Box("note", 100, 0, 800, 90, over);
        Make("plate", 1400, 0, parent: over);
        var join = Make("join", 700, 20, parent: over);
        Make("mode", 1000, 500, 300, 150);
        _desk.World.Selection.Select(Make("mail", 300, 800).Object);
        // mode is 150 above mail and 600 aside; join is 740 above and 300 aside.
        Assert.Equal("mode", Walk(Key.Up));
        // Now join is measured by the note it answers. The note spans x from 100 to 900 and so
        // lies straight above mail, which outweighs the nearer mode.
        join.Answers = note.Rect;
        _desk.World.Selection.Select(_desk.Canvas.Child("mail"));
        Assert.Equal("join", Walk(Key.Up));
    }

    [Fact]
    public void Up_leads_into_a_bar_straight_above_before_a_row_far_aside()
    {
        var bar = new Template("bar", static root => root.Add<Canvas>()).Instantiate(_desk.World);
        Make("gear", 1200, 0, parent: bar);
        Make("row", 60, 400, 400);
        _desk.World.Selection.Select(Make("stake", 1180, 700).Object);
        // gear is 660 away but straight above, while row is 260 above and 720 aside.
        Assert.Equal("gear", Walk(Key.Up));
    }

    [Fact]
    public void The_opposite_step_leads_back_and_a_second_time_to_what_lies_there()
    {
        Make("friend", 1000, 100);
        Make("arrow", 700, 500);
        Make("stake", 500, 400);
        _desk.World.Selection.Select(_desk.Canvas.Child("friend"));
        Assert.Equal("arrow", Walk(Key.Down));
        // stake is much nearer to arrow than friend is, so this step leads back only because the
        // last one came from friend.
        Assert.Equal("friend", Walk(Key.Up));
        // Going down to arrow and up again doesn't lead to friend a second time: now the nearer
        // stake gets its turn, so the keys can't be caught between two controls.
        Assert.Equal("stake", Walk(Key.Down, Key.Up));
    }

    [Fact]
    public void Sliders_and_fields_keep_the_steps_that_they_need()
    {
        var slider = _desk.Box("slider", 0, 0, 100, 40).Add<Slider>();
        Make("beside", 200, 0);
        var field = _desk.Box("field", 0, 60, 100, 40).Add<InputField>();
        Make("after", 200, 60);
        // Right is used up by the slider, which goes from 0 to .05 and stays selected.
        Assert.Equal("slider", Walk(Key.Down, Key.Right));
        Assert.Equal(.05f, slider.Value);
        Assert.Equal("field", Walk(Key.Down));
        field.Type("ab");
        // The caret stands at 2 after typing, so Left has room inside the text and doesn't leave
        // the field.
        Assert.Equal("field", Walk(Key.Left));
        Assert.Equal(1, field.Caret);
        // The first Right brings the caret back to the end of the text; only the second, with
        // nowhere to go inside, moves on.
        Assert.Equal("after", Walk(Key.Right, Key.Right));
    }

    [Fact]
    public void Tabs_that_scroll_are_gone_through_to_the_last()
    {
        var tabs = Kit.Tabs(_desk.Canvas, "Everybody", "Only this kind of device", "Friends").Place(0, 0, 300, 62);
        _desk.Step();
        // The rest proves something only if the tabs are wider than their 300.
        Assert.True(tabs.Scrolls);
        _desk.World.Selection.Select(tabs[0].Toggle.Object);
        for (int i = 1; i < tabs.Count; i++)
        {
            Walk(Key.Right);
            Assert.Equal(tabs[i].Toggle.Object, _desk.World.Selection.Current);
            // Being selected isn't enough: the tab must also be able to take input by then.
            Assert.True(Reach.CanTake(tabs[i].Toggle));
        }
    }

    [Fact]
    public void What_can_only_be_read_moves_on_by_the_keys()
    {
        Make("close", 400, 0);
        var letter = Kit.Scroll(_desk.Canvas).Place(0, 100, 300, 200);
        // The content is 900 high and holds no control, so the keys have nothing to select there.
        Kit.Hollow(letter.Content!.Object).Sized(0, 900);
        // The first Down selects close. The second finds no control below and scrolls the letter,
        // leaving the selection alone.
        Assert.Equal("close", Walk(Key.Down, Key.Down));
        _desk.World.Step(.3);
        // The letter has left its start at 1 but hasn't run through to the end.
        Assert.InRange(letter.VerticalPosition, .1f, .95f);
    }

    [Fact]
    public void A_list_is_entered_where_it_shows_and_scrolls_on_inside()
    {
        var view = _desk.Box("view", 0, 50, 200, 100);
        view.Add<RectClip>();
        var content = view.AddRect("content");
        content.Rect.Place(0, 0, 200, 500);
        view.Add<ScrollView>().Content = content.Rect;
        for (int i = 0; i < 10; i++)
            Make($"row {i}", 0, i * 50, 200, 45, content);
        Make("above", 0, 0);
        Make("below", 0, 160);
        _desk.World.Selection.Select(content.Child("row 0"));
        Assert.Equal("above", Walk(Key.Up));
        Assert.Equal("row 0", Walk(Key.Down));
        Assert.Equal("row 1", Walk(Key.Down));
        _desk.World.Selection.Select(_desk.Canvas.Child("below"));
        // Coming from below leads to a row near the part that shows, and not to row 9 at the far
        // end of the content.
        Assert.Equal("row 2", Walk(Key.Up));
        for (int i = 3; i < 10; i++)
        {
            Assert.Equal($"row {i}", Walk(Key.Down));
            // Scrolling takes some steps. After them the middle of the row must lie within the
            // view, which spans y from 50 to 150.
            _desk.Step(10);
            Assert.InRange(_desk.PixelOf(_desk.World.Selection.Current!).Y, 50, 150);
        }
        // Only after the last row do the keys leave the list.
        Assert.Equal("below", Walk(Key.Down));
    }

    /// <summary>Windows of any look: whatever stands there can be come to, and nothing behind a veil.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6)]
    public void Every_control_can_be_reached(int seed)
    {
        // A fixed seed gives the same layout on every run, so a failure can be repeated.
        var random = new Random(seed);
        Make("behind", 900, 500);
        // Made after "behind" and covering it wholly, the veil must keep it out of Reach.Controls.
        _desk.Box("veil", 0, 0, 1920, 1080);
        // Rows of different heights, cut into controls of different widths, in two columns.
        for (int column = 0; column < 2; column++)
        for (float y = 20; y < 800; )
        {
            float height = 30 + random.Next(90);
            for (float x = column * 800 + random.Next(100); x < column * 800 + 700; )
            {
                // Widths run from 40 to 339, and up to 9 are taken off the height, so neighbours
                // seldom line up.
                float width = 40 + random.Next(300);
                Make($"{x},{y}", x, y, width, height - random.Next(10));
                x += width + 10 + random.Next(80);
            }
            y += height + 8 + random.Next(30);
        }
        _desk.Step();
        var all = Reach.Controls(_desk.World);
        Assert.DoesNotContain(all, control => control.Object.Name == "behind");
        // A breadth-first search from the first control, in all four directions. Add is false for
        // what was found before, so nothing is queued twice and the loop ends even where steps
        // lead in a circle.
        var found = new HashSet<SceneObject> { all[0].Object };
        var queue = new Queue<SceneObject>(found);
        while (queue.TryDequeue(out var at))
            foreach (var way in new[] { Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY })
                if (Reach.Beside(at, way) is { } next && found.Add(next))
                    queue.Enqueue(next);
        // What is left over here are controls that no chain of steps from the first one comes to.
        Assert.Empty(all.Select(control => control.Object).Except(found));
    }
}
