/*
 * Checks how a UIBinder brings controls and actions together by a kind of event and an id. The
 * constructor makes a world, a binder and a canvas, and lets the binder's EventFromEventSource
 * write "told" and the id into _seen. The actions that the tests bind write into the same list, so
 * its order shows who was called first. xUnit makes a new instance for each test, so nothing bound
 * in one reaches another.
 */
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
        first.BindSource(_binder, Kind, 7);
        first.Click();
        // The text "7" and the number 7 are the same id, so this replaces the early action, which
        // isn't heard again.
        _binder.BindAction(Kind, id => _seen.Add($"late {id}"), "7");
        first.Click();
        // The action stays with the first control: a click on the second is only told, hence the
        // last entry without a "late".
        second.BindSource(_binder, Kind, 7);
        second.Click();
        Assert.Equal(["early 7", "told 7", "late 7", "told 7", "told 7"], _seen);

        _seen.Clear();
        // What is bound after the control went waits for the next one.
        second.Object.Destroy();
        _binder.BindAction(Kind, id => _seen.Add($"next {id}"), 7);
        var third = Button();
        third.BindSource(_binder, Kind, 7);
        // Raises the event by kind and id, without a click. A control must be bound there, so id 8
        // throws below.
        _binder.OnEvent(Kind, "7");
        Assert.Equal(["next 7", "told 7"], _seen);
        Assert.Throws<InvalidOperationException>(() => _binder.OnEvent(Kind, "8"));
    }

    [Fact]
    public void A_control_whose_action_has_another_id_says_why_it_does_nothing()
    {
        var warnings = new List<string>();
        _world.Log.Written += line => warnings.Add(line.Message);
        // Bound without an id, the action gets 0 and doesn't meet the button's 7. The click is
        // told all the same.
        _binder.BindAction(Kind, () => _seen.Add("never"));
        var button = Button();
        button.BindSource(_binder, Kind, 7);
        button.Click();
        Assert.Equal(["told 7"], _seen);
        Assert.Equal(["WndOptionsFps does nothing: its id is 7, and that of its action 0"], warnings);
    }

    [Fact]
    public void A_click_can_be_stopped_and_is_heard_by_all_who_follow_its_kind()
    {
        var toggle = _canvas.AddRect("Toggle").Add<Toggle>();
        toggle.BindSource(_binder, Kind);
        _binder.BindAction(Kind, () => _seen.Add("on " + toggle.IsOn));
        // Runs after the action of the control and after the "told" entry.
        _binder.BindUniversalAction(Kind, id => _seen.Add("all " + id));
        toggle.IsOn = true;
        // Fail stops the whole event: switching off adds no entry, and the three in the list all
        // come from switching on.
        _binder.EventBeforeEventSource += (_, _, question) => question.Answer = EventSourceData.Reason.Fail;
        toggle.IsOn = false;
        Assert.Equal(["on True", "told 0", "all 0"], _seen);
    }

    [Fact]
    public void Controls_of_one_kind_can_share_a_name_and_tell_their_own()
    {
        var sources = new[] { new SimpleExecutableEventSource(), new SimpleExecutableEventSource() };
        // Merged sources don't push each other out, and each is told with its own id. Looked up
        // under "0", the binder gives the one bound last.
        _binder.BindSource(Kind, sources[0], 3, isMergeEvents: true);
        _binder.BindSource(Kind, sources[1], 4, isMergeEvents: true);
        Array.ForEach(sources, source => source.Execute());
        Assert.Equal(["told 3", "told 4"], _seen);
        Assert.Same(sources[1], _binder.GetBindedSource(Kind, "0"));
        // Forgotten, it works on.
        _binder.Release(Kind);
        Assert.Empty(_binder.GetAllBindedSources());
        sources[1].Execute();
        Assert.Equal("told 4", _seen[2]);
    }

    [Fact]
    public void A_button_also_tells_when_a_pointer_goes_down_and_up()
    {
        var button = Button();
        button.Rect.Size = new(100);
        button.Object.Add<HitArea>();
        button.BindSource(_binder, Kind);
        _binder.BindAction(Kind, () => _seen.Add("click"));
        _binder.EventFromEventSourcePointerDown += _ => _seen.Add("down");
        _binder.EventFromEventSourcePointerUp += _ => _seen.Add("up");
        // Down and up have events of their own and add no "told"; only the click runs the action.
        foreach (var kind in new[] { PointerKind.Down, PointerKind.Up, PointerKind.Click })
            _world.Pointers.Send(button.Object, kind);
        Assert.Equal(["down", "up", "click", "told 0"], _seen);
    }
}
