using Mercavia.Engine;

namespace Mercavia.Tests.UI;

public sealed class BinderTests : IDisposable
{
    const EventSource Kind = EventSource.WndOptionsFps;

    readonly World _world = new();
    readonly UIBinder _binder;
    readonly SceneObject _canvas;
    readonly List<string> _seen = [];

    public BinderTests()
    {
        _binder = new UIBinder(_world);
        _binder.EventFromEventSource += (_, id) => _seen.Add("told " + id);
        _canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_world);
    }

    public void Dispose() => _world.Dispose();

    Button Button() => _canvas.AddRect("Button").Add<Button>();

    [Fact]
    public void Control_and_action_find_each_other_in_any_order_and_the_latest_word_counts()
    {
        var (first, second) = (Button(), Button());
        _binder.BindAction(Kind, id => _seen.Add($"early {id}"), 7);
        _binder.BindSource(Kind, first, 7);
        first.Click();
        _binder.BindAction(Kind, id => _seen.Add($"late {id}"), "7");
        first.Click();
        _binder.BindSource(Kind, second, 7);
        second.Click();
        Assert.Equal(["early 7", "told 7", "late 7", "told 7", "told 7"], _seen);

        _seen.Clear();
        // What is bound after the control went waits for the next one.
        second.Object.Destroy();
        _binder.BindAction(Kind, id => _seen.Add($"next {id}"), 7);
        var third = Button();
        _binder.BindSource(Kind, third, 7);
        third.Click();
        Assert.Equal(["next 7", "told 7"], _seen);
    }

    [Fact]
    public void A_click_can_be_stopped_and_is_heard_by_all_who_follow_its_kind()
    {
        var toggle = _canvas.AddRect("Toggle").Add<Toggle>();
        _binder.BindSource(Kind, toggle);
        _binder.BindAction(Kind, () => _seen.Add("on " + toggle.IsOn));
        _binder.BindUniversalAction(Kind, id => _seen.Add("all " + id));
        toggle.IsOn = true;
        _binder.EventBeforeEventSource += (_, _) => false;
        toggle.IsOn = false;
        Assert.Equal(["on True", "told 0", "all 0"], _seen);
    }
}
