/*
 * Checks how buttons, toggles and the selection answer to a pointer, to keys and to code. Each
 * test opens its own Desk, puts boxes on its canvas and acts through the devices; the desk steps
 * the world after every such action, so the asserts read a settled state. Handlers write into a
 * diary, a list or a counter that adds up over the test, which makes the order of the actions part
 * of what is expected. An exception in a handler does not reach the test but lands in the desk's
 * Faults.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public class ControlTests
{
    [Fact]
    public void A_button_runs_its_list_as_it_stood_and_keeps_what_belongs_to_it()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var button = desk.Box("button", 0, 0, 100, 50).Add<Button>();
        button.Clicked.Keep(() => diary.Add("sound"));
        button.Clicked.Add(() => throw new InvalidOperationException("broken"));
        // Set replaces the added handlers while they are being run. The click in progress still
        // goes through the list as it stood, so "too" follows "first", and "second" is heard only
        // from the next click on.
        button.Clicked.Add(() =>
        {
            diary.Add("first");
            button.Clicked.Set(() => diary.Add("second"));
        });
        button.Clicked.Add(() => diary.Add("too"));
        desk.Click(button.Object);
        desk.Click(button.Object);
        Assert.Equal(["sound", "first", "too", "sound", "second"], diary);
        // The broken handler throws on the first click alone, since Set has removed it before the
        // second, and it does not stop those after it.
        Assert.Single(desk.Faults);

        diary.Clear();
        button.Interactable = false;
        desk.Click(button.Object);
        Assert.Empty(diary);
        // Interactable holds back clicks, not the event: Raise from code still runs the handlers.
        button.Clicked.Raise();
        Assert.Equal(["sound", "second"], diary);
        using (button.Clicked.Subscribe(() => diary.Add("third")))
            button.Clicked.Clear();
        // Destroying the object silences even the handler given to Keep, so the diary stays at the
        // two entries of the Raise above.
        button.Object.Destroy();
        button.Clicked.Raise();
        Assert.Equal(2, diary.Count);
    }

    [Fact]
    public void A_control_shows_how_it_stands()
    {
        using var desk = new Desk();
        var panel = desk.Box("panel", 0, 0, 300, 300);
        var group = panel.Add<OpacityGroup>();
        var button = desk.Box("button", 0, 0, 100, 50, panel).Add<Button>();
        var states = new List<ControlState>();
        button.StateChanged += states.Add;
        desk.Point(button.Object);
        desk.Press();
        desk.Release();
        Assert.Equal([ControlState.Hover, ControlState.Hover | ControlState.Pressed, ControlState.Hover], states);
        Assert.Equal(Cursor.Hand, desk.World.Screen.Cursor);
        // Locking the group leaves the button's own Interactable true; CanInteract is what takes
        // both into account. The cursor is looked at after a further frame.
        group.Interactable = false;
        desk.Step();
        Assert.Equal(Cursor.Arrow, desk.World.Screen.Cursor);
        Assert.Equal(ControlState.Disabled, button.State);
        Assert.True(button.Interactable);
        Assert.False(button.CanInteract);
        // The pointer has not left the button, so Hover is back at once, without a step.
        group.Enabled = false;
        Assert.Equal(ControlState.Hover, button.State);
        button.Fault = true;
        desk.World.Selection.Select(button.Object);
        Assert.Equal(ControlState.Hover | ControlState.Fault | ControlState.Focused, button.State);
        // Switching the panel off drops selection and hover, while Fault, which code has set, is
        // still there afterwards.
        panel.Active = false;
        Assert.Null(desk.World.Selection.Current);
        panel.Active = true;
        Assert.Equal(ControlState.Fault, button.State);
    }

    [Fact]
    public void The_target_wears_the_pictures_and_colours_of_the_state()
    {
        using var desk = new Desk();
        Sprite Picture(string name) => Sprite.Drawn(name, 10, 10, _ => { });
        var (plain, hover, pressed, disabled) = (Picture("plain"), Picture("hover"), Picture("pressed"), Picture("disabled"));
        var o = desk.Box("button", 0, 0, 100, 50);
        var image = o.Add<Image>();
        image.Sprite = plain;
        var button = o.Add<Button>();
        button.Target = image;
        button.Sprites = new StateSprites(hover, pressed, Disabled: disabled);
        desk.Point(o);
        Assert.Same(hover, image.Shown);
        desk.Press();
        Assert.Same(pressed, image.Shown);
        desk.Release();
        button.Sprites = button.Sprites with { Disabled = hover };
        button.Interactable = false;
        Assert.Same(hover, image.Shown);
        // The pictures of the states only change what is Shown; the image's own Sprite stays plain
        // and comes back without them.
        button.Sprites = null;
        Assert.Same(plain, image.Shown);
    }

    [Fact]
    public void Toggles_of_a_group_switch_each_other_off()
    {
        using var desk = new Desk();
        var group = desk.Canvas.Add<ToggleGroup>();
        var diary = new List<string>();
        var toggles = Enumerable
            .Range(0, 3)
            .Select(i =>
            {
                var toggle = desk.Box($"{i}", i * 100, 0, 90, 50).Add<Toggle>();
                toggle.Group = group;
                toggle.Changed.Add(on => diary.Add($"{i} {on}"));
                return toggle;
            })
            .ToArray();
        desk.Click(toggles[0].Object);
        desk.Click(toggles[1].Object);
        desk.Click(toggles[1].Object);
        // The toggle that goes off is told before the one that goes on. The second click on toggle
        // 1 tells nothing, because the group keeps one on until AllowsNone is set.
        Assert.Equal(["0 True", "0 False", "1 True"], diary);
        diary.Clear();
        // The silence covers toggle 1 too, which the group switches off in turn.
        toggles[2].SetSilently(true);
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.IsOn));
        Assert.Empty(diary);
        group.AllowsNone = true;
        desk.Click(toggles[2].Object);
        Assert.Equal(["2 False"], diary);
        Assert.Null(group.Active);
        toggles[0].IsOn = true;
        toggles[0].Object.Destroy();
        Assert.Null(group.Active);
    }

    [Fact]
    public void Keys_walk_over_what_can_be_seen_and_press_only_what_shows_their_focus()
    {
        using var desk = new Desk();
        int clicks = 0;
        Button Make(string name, float x)
        {
            var button = desk.Box(name, x, 0, 90, 50).Add<Button>();
            button.Clicked.Add(() => clicks++);
            return button;
        }
        var (a, _, locked, b) = (Make("a", 0), Make("covered", 100), Make("locked", 200), Make("b", 300));
        locked.Interactable = false;
        // It spans x from 95 to 195 and so covers the second button (100 to 190), but neither a,
        // which ends at 90, nor the locked one, which begins at 200.
        desk.Box("window", 95, 0, 100, 100);
        desk.Click(a.Object);
        desk.Tap(Key.Enter);
        Assert.Equal(1, clicks);
        desk.Tap(Key.Tab);
        Assert.Equal(b.Object, desk.World.Selection.Current);
        desk.Tap(Key.Enter);
        Assert.Equal(2, clicks);
        // After b, the last that can be reached, the walk begins again at a.
        desk.Tap(Key.Tab);
        Assert.Equal(a.Object, desk.World.Selection.Current);
    }
}
