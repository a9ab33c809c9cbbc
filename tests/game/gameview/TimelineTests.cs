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
        _timeline.Release();
        _game.Step(2);
        Assert.Equal(3, _shown.Count);
    }
}
