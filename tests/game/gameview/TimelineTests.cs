/*
 * Checks in which order and when a timeline runs what is added to it, and how a stage built on it
 * lets one text replace another. Each test plans steps through the shared timeline, lets the game
 * run a few frames, and compares the names that Show has put into the list by then. The
 * constructor runs one frame after the timeline is added, before anything is planned.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.GameView;

public sealed class TimelineTests : IDisposable
{
    readonly TestGame _game = new();
    readonly Timeline _timeline;
    readonly List<string> _shown = [];

    public TimelineTests()
    {
        _timeline = new SceneObject(_game.World, "Timeline").Add<Timeline>();
        _game.Step();
    }

    public void Dispose() => _game.Dispose();

    Action Show(string what) => () => _shown.Add(what);

    [Fact]
    public void Steps_follow_what_is_planned_before_them()
    {
        double now = _timeline.GetCurrentTime();
        var mover = new SceneObject(_game.World, "mover").Transform;
        _timeline.Add(Show("a"));
        _timeline.AddDelay(.5);
        _timeline.Add(Show("b"));
        _timeline.Add(Show("c"));
        // Given its own start, the move doesn't queue behind b and c at .5: it runs from .3 to .7.
        // That makes .7 the end of the plan, and d, added without a time, comes only after it.
        _timeline.Add(mover.MoveTo(new Vector3(8, 0, 0), .4f).By(Eases.Linear), now + .3);
        Assert.Equal(now + .7, _timeline.GetLastTweenEndTime(), 3);
        _timeline.Add(Show("d"));

        _game.Step(3);
        Assert.Equal(["a"], _shown);
        Assert.Equal(0, mover.Position.X);
        _game.Step(2);
        Assert.Equal(["a", "b", "c"], _shown);
        Assert.InRange(mover.Position.X, 1, 7);
        _game.Step(4);
        Assert.Equal(["a", "b", "c", "d"], _shown);
        Assert.Equal(8, mover.Position.X);
    }

    [Fact]
    public void What_a_step_adds_comes_a_frame_later_and_a_failing_one_holds_up_nothing()
    {
        _timeline.Add(() =>
        {
            _shown.Add("a");
            _timeline.Add(Show("c"));
        });
        _timeline.Add(() => throw new InvalidOperationException());
        _timeline.Add(Show("b"));
        _game.Step();
        Assert.Equal(["a"], _shown);
        _game.Step(2);
        Assert.Equal(["a", "b", "c"], _shown);

        _timeline.Add(Show("never"));
        // Releasing drops what is still planned, so the count stays at 3.
        _timeline.Release();
        _game.Step(2);
        Assert.Equal(3, _shown.Count);
    }

    [Fact]
    public void What_comes_onto_the_stage_waits_for_what_is_read_there_and_sends_it_away()
    {
        var stage = new Stage(_timeline);
        void Tell(string what, double reading)
        {
            // The order matters: wait for the earlier text, plan the new one, then reserve its
            // reading time. Enter is called inside the step, when the text appears, and its action
            // runs once the next text comes: "rent leaves" stands right before "news". The house
            // calls no Await and so isn't held up.
            stage.Await();
            _timeline.Add(() =>
            {
                _shown.Add(what);
                stage.Enter(Show($"{what} leaves"));
            });
            stage.Keep(reading);
        }
        Tell("rent", .5);
        _timeline.Add(Show("a house grows"));
        Tell("news", .2);

        _game.Step(3);
        Assert.Equal(["rent", "a house grows"], _shown);
        _game.Step(5);
        Assert.Equal(["rent", "a house grows", "rent leaves", "news"], _shown);
        // Nothing follows, and it stays.
        _game.Step(9);
        Assert.Equal(4, _shown.Count);
    }
}
