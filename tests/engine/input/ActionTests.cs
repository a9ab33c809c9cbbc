/*
 * Drives keyboard, mouse, touches and gamepad by hand and checks what actions make of them. Add
 * binds an action, writes its events into a shared list and enables it; Step empties the list,
 * lets one frame pass and joins what was told in it. Input that is set between two steps is
 * therefore seen in the next one. The last test does without the list and counts events while a
 * key is rebound, saved and loaded.
 */
using System.Globalization;
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia.Tests.Engine;

public sealed class ActionTests : IDisposable
{
    readonly World _world = new();
    readonly ActionSet _set;
    readonly ActionMap _map;
    readonly List<string> _told = new();

    public ActionTests()
    {
        _set = new ActionSet(_world);
        _map = _set.Add("Map");
    }

    public void Dispose() => _world.Dispose();

    Keyboard Keys => _world.Input.Keyboard;

    Touches Touches => _world.Input.Touches;

    InputAction Add(string name, ActionKind kind, params ActionBinding[] bindings)
    {
        var action = _map.Add(name, kind);
        foreach (var binding in bindings)
            action.Bind(binding);
        // The handlers come before Enable, so that events raised by enabling are heard too.
        action.Started += a => _told.Add($"{name} started");
        action.Performed += a =>
            _told.Add(
                kind == ActionKind.Button ? name : string.Create(CultureInfo.InvariantCulture, $"{name} {a.Value.X:0.#} {a.Value.Y:0.#}")
            );
        action.Cancelled += a => _told.Add($"{name} cancelled");
        action.Enable();
        return action;
    }

    /// <summary>What was told in the next frame.</summary>
    string Step(double seconds = .05)
    {
        _told.Clear();
        _world.Step(seconds);
        return string.Join(", ", _told);
    }

    [Fact]
    public void A_button_is_performed_when_it_goes_down_and_cancelled_when_it_comes_up()
    {
        var back = Add("back", ActionKind.Button, new("keyboard/escape"), new("gamepad/east"));
        var pad = new Gamepad(1, "pad");
        _world.Input.Connect(pad);
        Keys[Key.Escape].Set(true);
        Assert.Equal("back started, back", Step());
        // The action stays with the key that started it: the second control adds nothing while the
        // key is down, and doesn't keep the action going once the key is up.
        pad.East.Set(true);
        Assert.Equal("", Step());
        Assert.True(back.Pressed);
        Keys[Key.Escape].Set(false);
        Assert.Equal("back cancelled", Step());
        pad.East.Set(false);
        Step();
        // Down and up within one frame are both told, so a quick press isn't lost.
        Keys[Key.Escape].Set(true);
        Keys[Key.Escape].Set(false);
        Assert.Equal("back started, back, back cancelled", Step());
        back.Disable();
        Keys[Key.Escape].Set(true);
        Assert.Equal("", Step());
        // A key that is already down when the action is enabled counts only if ReportsHeld is set.
        back.Enable();
        Assert.Equal("", Step());
        back.Disable();
        back.ReportsHeld = true;
        back.Enable();
        Assert.Equal("back started, back", Step());
        back.Disable();
        // Disable tells the cancellation at once, without a step, so the list is read directly.
        Assert.Equal("back cancelled", _told[^1]);
    }

    [Fact]
    public void Taps_releases_and_double_taps_tell_apart_what_a_finger_does()
    {
        Add("up", ActionKind.Button, new ActionBinding("pointer/press") { Interaction = Interaction.Release });
        Add("tap", ActionKind.Button, new ActionBinding("pointer/press") { Interaction = Interaction.Tap });
        Add("twice", ActionKind.Button, new ActionBinding("pointer/press") { Interaction = Interaction.DoubleTap });
        // Returns only what the lifting frame tells; the starts belong to the frame before and are
        // cleared. That last frame counts as time held, so .1 is still a tap and .3 is too long.
        string Touch(double held)
        {
            Touches.Begin(7, Vector2.One);
            Step();
            Touches.End(7, Vector2.One);
            return Step(held);
        }
        Assert.Equal("up, tap", Touch(.1));
        Step(.3);
        Assert.Equal("up, tap, twice", Touch(.1));
        Assert.Equal("up, tap cancelled, twice cancelled", Touch(.3));
        Assert.Equal("up, tap", Touch(.1));
        // A double tap waits for its second tap: the pause of .3 above was short enough, half a
        // second cancels it.
        Assert.Equal("twice cancelled", Step(.5));
        Assert.Equal("up, tap", Touch(.1));
    }

    [Fact]
    public void Modifiers_directions_and_bounds_shape_a_value()
    {
        Add(
            "move",
            ActionKind.Value,
            new ActionBinding(
                new ActionBinding("keyboard/w") { Part = "up" },
                new ActionBinding("keyboard/up") { Part = "up" },
                new ActionBinding("keyboard/s") { Part = "down" },
                new ActionBinding("keyboard/a") { Part = "left" },
                new ActionBinding("keyboard/d") { Part = "right" }
            ),
            new ActionBinding("gamepad/leftStick")
        );
        Add(
            "drag",
            ActionKind.Value,
            new ActionBinding(new ActionBinding("mouse/left") { Part = "modifier" }, new ActionBinding("mouse/delta") { Part = "binding" })
        );
        Add("zoom", ActionKind.PassThrough, new ActionBinding("mouse/wheel/y") { Clamp = (-1, 1) });
        // Two directions at once give a vector of length 1, so 1, 1 becomes .7, .7. Two keys for
        // the same part don't add up: W and Up together still give 1.
        Keys[Key.W].Set(true);
        Keys[Key.D].Set(true);
        Assert.Equal("move started, move 0.7 0.7", Step());
        Keys[Key.D].Set(false);
        Keys[Key.Up].Set(true);
        Assert.Equal("move 0 1", Step());
        Keys[Key.W].Set(false);
        Keys[Key.Up].Set(false);
        Assert.Equal("move cancelled", Step());
        var mouse = _world.Input.Mouse;
        // This move only gives the mouse a place to start from. The next one goes 10 to the right
        // with the button up, so drag says nothing.
        mouse.MoveTo(new Vector2(10, 10));
        Step();
        mouse.MoveTo(new Vector2(20, 10));
        Assert.Equal("", Step());
        mouse.Left.Set(true);
        mouse.MoveTo(new Vector2(25, 10));
        Assert.Equal("drag started, drag 5 0", Step());
        mouse.MoveTo(new Vector2(30, 10));
        Assert.Equal("drag 5 0", Step());
        // The mouse didn't move in this frame, so drag ends though the button is still down. The 3
        // is clamped to 1, a single number is told as X, and a pass-through action tells neither
        // start nor end.
        mouse.Turn(new Vector2(0, 3));
        Assert.Equal("drag cancelled, zoom 1 0", Step());
        mouse.Turn(new Vector2(0, 1));
        Assert.Equal("zoom 1 0", Step());
    }

    [Fact]
    public void A_finger_keeps_its_number_while_others_come_and_go()
    {
        Add(
            "cheats",
            ActionKind.Button,
            new ActionBinding(
                new ActionBinding("touch/2/press") { Part = "modifier1" },
                new ActionBinding("touch/1/press") { Part = "modifier2" },
                new ActionBinding("touch/0/press") { Part = "binding" }
            )
            {
                Interaction = Interaction.DoubleTap,
            }
        );
        string Tap()
        {
            Touches.Begin(1, Vector2.One);
            Step();
            Touches.End(1, Vector2.One);
            return Step();
        }
        Tap();
        Assert.DoesNotContain("cheats", Tap());
        // The fingers 1, 2 and 3 take the places 0, 1 and 2. When the first is lifted the others
        // keep theirs, so finger 1 gets place 0 again and its two taps count while both modifiers
        // are held. The long steps let an unfinished double tap run out.
        Touches.Begin(1, Vector2.One);
        Touches.Begin(2, Vector2.One);
        Touches.Begin(3, Vector2.One);
        Step();
        Touches.End(1, Vector2.One);
        Step(1);
        Step(1);
        Tap();
        Assert.Equal("cheats", Tap());
    }

    [Fact]
    public void A_player_chooses_another_key_and_finds_it_again_after_a_restart()
    {
        // The id ties a stored choice to its binding, so the set made later must use the same one.
        static InputAction Talk(ActionSet set) =>
            set.Add("VoiceChat").Add("Talk", ActionKind.Button).Bind("keyboard/t", id: "b4ba", group: "Keyboard");
        var talk = Talk(_set);
        int performed = 0,
            completed = 0,
            cancelled = 0;
        using var stream = talk.Observe(ActionPhase.Performed).Subscribe(_ => performed++);
        // The action is off while a key is chosen and comes on again either way. The mouse and
        // Enter are passed over, and Escape gives up.
        void Rebind(Key key)
        {
            talk.Disable();
            var rebinding = new Rebinding(talk, ["mouse", "keyboard/enter"], ["keyboard/escape"]);
            rebinding.Completed += () => completed++;
            rebinding.Cancelled += () => cancelled++;
            rebinding.Completed += talk.Enable;
            rebinding.Cancelled += talk.Enable;
            _world.Input.Mouse.Left.Set(true);
            Press(Key.Enter);
            Assert.False(rebinding.Ended);
            Press(key);
            Assert.True(rebinding.Ended);
        }
        void Press(Key key)
        {
            Keys[key].Set(true);
            Step();
            Keys[key].Set(false);
            Step();
        }
        Rebind(Key.LeftShift);
        // The press that chose the key doesn't perform the action, so performed is still 0.
        Assert.Equal((1, 0, 0, "Left Shift"), (completed, cancelled, performed, talk.DisplayName));
        Press(Key.LeftShift);
        Press(Key.T);
        Assert.Equal(1, performed);
        Rebind(Key.Escape);
        Assert.Equal((1, 1, "Left Shift"), (completed, cancelled, talk.DisplayName));
        string stored = _set.SaveOverrides();
        Assert.Equal(
            """{"bindings":[{"action":"VoiceChat/Talk","id":"b4ba","path":"keyboard/leftShift","interactions":"","processors":""}]}""",
            stored
        );
        var later = new ActionSet(_world);
        Assert.Equal("T", Talk(later).DisplayName);
        later.LoadOverrides(stored);
        Assert.Equal("Left Shift", later["VoiceChat"]["Talk"].DisplayName);
        int warnings = 0;
        _world.Log.Written += _ => warnings++;
        // An unknown id, a path without a control and a text that isn't JSON give three warnings
        // in all, and the key falls back to T.
        later.LoadOverrides("""{"bindings":[{"id":"gone","path":"keyboard/x"},{"id":"b4ba","path":"door/bell"}]}""");
        later.LoadOverrides("no bindings");
        Assert.Equal((3, "T"), (warnings, later["VoiceChat"]["Talk"].DisplayName));
    }
}
