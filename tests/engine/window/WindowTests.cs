/*
 * Drives a Window on SDL's dummy video driver and checks what reaches the World: events go into
 * SDL's queue, a Run of the window carries them over, and the assertions read input, focus,
 * screen, clipboard and quitting. WindowTests makes a world and a window for each test in its
 * constructor and ends them in Dispose, while NoWindowTests makes its own, as it needs a saved
 * place or a driver that fails. The driver hint has to be set before a window is made. Hints and
 * events belong to the whole process, so both classes share one xunit collection, which keeps them
 * from running side by side.
 */
using System.Numerics;
using Mercavia.Engine;
using SDL;
using static SDL.SDL3;

namespace Mercavia.Tests.Engine;

/// <summary>A real window of a system without a screen, and devices that report to it.</summary>
[Collection("window")]
public sealed unsafe class WindowTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Width = 800, Height = 600 });
    readonly Window _window;

    public WindowTests()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        // The tests call Run again and again and assert in between, so they rely on its coming
        // back, which Frames = 1 is there to bound.
        _window = new Window(
            _world,
            new WindowOptions
            {
                Title = "Test",
                Frames = 1,
                Graphics = Graphics.Software,
            }
        );
        _world.Screen.FrameRate = 1000;
    }

    public void Dispose()
    {
        // The window goes first because it was built on the world; the hint is reset last, so that
        // the next test chooses its driver afresh.
        _window.Dispose();
        _world.Dispose();
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
    }

    void Report(SDL_Event e)
    {
        // SDL copies the event into its queue, so the address of a parameter, which is gone after
        // the return, is enough.
        SDL_PushEvent(&e);
        _window.Run();
    }

    static SDL_Event Event(SDL_EventType type) => new() { type = (uint)type };

    [Fact]
    public void Devices_report_to_the_world()
    {
        var mouse = _world.Input.Mouse;
        var press = Event(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN);
        // SDL_Event is a union, and the type lies in the same bytes as the start of button.
        // Starting from press.button keeps the type set above; a fresh button event would write
        // zero over it.
        press.button = press.button with { button = 1, down = true, x = 30, y = 40 };
        Report(press);
        Assert.True(mouse.Left.Pressed);
        Assert.Equal(new Vector2(30, 40), mouse.Position);
        // One press of the mouse is told twice, as a button and as a touch under the number
        // MouseFinger, which has not moved yet.
        Assert.Equal(
            new Touch(Touches.MouseFinger, TouchPhase.Began, new Vector2(30, 40), Vector2.Zero),
            Assert.Single(_world.Input.Touches.Now)
        );

        // The same event is sent again, so the place stays (30, 40) until the leave event takes it
        // away.
        press.type = (uint)SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        press.button.down = false;
        Report(press);
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE));
        Assert.Equal(Mouse.Nowhere, mouse.Position);

        var wheel = Event(SDL_EventType.SDL_EVENT_MOUSE_WHEEL);
        wheel.wheel.y = -2;
        Report(wheel);
        Assert.Equal(new Vector2(0, -2), mouse.Wheel);

        (SDL_Scancode, Key)[] keys =
        [
            (SDL_Scancode.SDL_SCANCODE_Q, Key.Q),
            (SDL_Scancode.SDL_SCANCODE_0, Key.Digit0),
            (SDL_Scancode.SDL_SCANCODE_ESCAPE, Key.Escape),
            (SDL_Scancode.SDL_SCANCODE_SLASH, Key.Slash),
            (SDL_Scancode.SDL_SCANCODE_UP, Key.Up),
            (SDL_Scancode.SDL_SCANCODE_KP_ENTER, Key.NumpadEnter),
            (SDL_Scancode.SDL_SCANCODE_KP_PERIOD, Key.NumpadPeriod),
            (SDL_Scancode.SDL_SCANCODE_RSHIFT, Key.RightShift),
        ];
        // No key is let go here, so all eight are still held when the loop ends.
        foreach (var (code, key) in keys)
        {
            var down = Event(SDL_EventType.SDL_EVENT_KEY_DOWN);
            (down.key.scancode, down.key.down) = (code, true);
            Report(down);
            Assert.True(_world.Input.Keyboard[key].Pressed, key.ToString());
        }
        // Q never got a key-up event: it is the loss of focus that has to release it.
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST));
        Assert.False(_world.Input.Keyboard[Key.Q].Down);

        // The first finger moves the mouse; only the second is a touch of its own.
        foreach (var finger in new[] { 7, 9 })
        {
            var touch = Event(SDL_EventType.SDL_EVENT_FINGER_DOWN);
            (touch.tfinger.fingerID, touch.tfinger.x, touch.tfinger.y) = ((SDL_FingerID)finger, .5f, .25f);
            Report(touch);
        }
        // SDL gives fingers as fractions of the window: .5 of 800 is 400 and .25 of 600 is 150.
        // The world counts fingers itself, so SDL's 9 is found as 1.
        Assert.Equal(new Vector2(400, 150), Assert.Single(_world.Input.Touches.Now, touch => touch.Finger == 1).Position);
    }

    [Fact]
    public void Gamepads_come_and_go()
    {
        var name = "Test pad"u8;
        // The description keeps a bare pointer to the name, so the name stays pinned until the
        // second pad is attached as well. A u8 literal has a zero byte behind it, which ends the C
        // string.
        fixed (byte* text = name)
        {
            var description = new SDL_VirtualJoystickDesc
            {
                version = (uint)sizeof(SDL_VirtualJoystickDesc),
                type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
                naxes = 6,
                nbuttons = 15,
                name = text,
            };
            var id = SDL_AttachVirtualJoystick(&description);
            _window.Run();
            var pad = Assert.Single(_world.Input.Gamepads);
            Assert.Equal("Test pad", pad.Name);
            // SDL finds only joysticks that are open by their id, so the Run that takes the pad in
            // must come first.
            var stick = SDL_GetJoystickFromID(id);
            SDL_SetJoystickVirtualButton(stick, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST, true);
            // SDL counts a stick's y downwards and the world upwards, so the lowest value a short
            // has becomes exactly +1.
            SDL_SetJoystickVirtualAxis(stick, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
            _window.Run();
            Assert.True(pad.East.Pressed);
            Assert.Equal(new Vector2(0, 1), pad.LeftStick);
            SDL_DetachVirtualJoystick(id);
            _window.Run();
            Assert.Empty(_world.Input.Gamepads);

            // Whose A is on the right presses with that one.
            (description.vendor_id, description.product_id) = (0x057e, 0x2009);
            id = SDL_AttachVirtualJoystick(&description);
            _window.Run();
            pad = Assert.Single(_world.Input.Gamepads);
            // The second pad has a new id, so its joystick is looked up again. The button is the
            // same EAST as before, yet it must arrive as South, and not as East too.
            SDL_SetJoystickVirtualButton(SDL_GetJoystickFromID(id), (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST, true);
            _window.Run();
            Assert.Equal((GamepadMake.Nintendo, true, false), (pad.Make, pad.South.Pressed, pad.East.Pressed));
            SDL_DetachVirtualJoystick(id);
            _window.Run();
        }
    }

    [Fact]
    public void The_system_puts_letters_together_only_while_somebody_writes()
    {
        var field = new Template("Canvas", root => Kit.Field(root.Add<Canvas>().Object)).Instantiate<InputField>(
            new SceneObject(_world, "holder")
        );
        _window.Run();
        var window = SDL_GetWindows()![0];
        Assert.False(SDL_TextInputActive(window));
        // Edit only changes the field; the Run after it passes the wish for text input on to SDL,
        // which is why each check follows a Run.
        _world.Do(field.Edit);
        _window.Run();
        Assert.True(SDL_TextInputActive(window));
        var typed = Event(SDL_EventType.SDL_EVENT_KEY_DOWN);
        (typed.key.scancode, typed.key.down) = (SDL_Scancode.SDL_SCANCODE_ESCAPE, true);
        Report(typed);
        Assert.False(SDL_TextInputActive(window));
    }

    [Fact]
    public void Focus_is_told_when_the_first_scene_is_there_to_hear_it()
    {
        var heard = new List<bool>();
        _world.Scenes.Add("first", world => world.FocusChanged += heard.Add);
        _world.Scenes.Load("first");
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED));
        // Leaves a further frame in which a gain that came before the scene could listen may still
        // be told. The expected list has it once, neither lost nor doubled.
        _window.Run();
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST));
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void The_window_follows_the_screen_and_the_system()
    {
        var pauses = new List<bool>();
        _world.PauseChanged += pauses.Add;
        _world.Screen.Set(1000, 700, fullScreen: false);
        // Two turns give the new size time to go to SDL and come back to the Screen.
        _window.Run();
        _window.Run();
        Assert.Equal((1000, 700), (_world.Screen.Width, _world.Screen.Height));
        _world.Clipboard.Text = "Grüße 你好";
        // There is no Run in between: setting the text hands it to SDL at once, and the letters
        // outside ASCII must survive UTF-8.
        Assert.Equal("Grüße 你好", SDL_GetClipboardText());
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED));
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_RESTORED));
        Assert.Equal([true, false], pauses);
        // An answer of true holds the close request back. SDL's own quit event sets QuitAsked all
        // the same, although Closing still answers true.
        _world.Closing = () => true;
        Report(Event(SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED));
        Assert.False(_world.QuitAsked);
        Report(Event(SDL_EventType.SDL_EVENT_QUIT));
        Assert.True(_world.QuitAsked);
    }
}

[Collection("window")]
public sealed unsafe class NoWindowTests
{
    /// <summary>
    /// A null stands for a place that can't be foretold: 40 must come back as 40, but 40 000 lies
    /// beyond the display, so the window only has to open somewhere to the left of it.
    /// </summary>
    [Theory]
    [InlineData(40, 50, 40)]
    [InlineData(40_000, 50, null)]
    public void A_window_opens_where_it_was_left_if_that_is_still_there(int x, int y, int? expected)
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        using var world = new World();
        // The saved place has to be in the Screen before the Window is made, since the window
        // opens there.
        world.Screen.Begin(new WindowPlace(900, 500, x, y), fullScreen: false);
        using (new Window(world, new WindowOptions { Title = "Test", Graphics = Graphics.Software }))
        {
            using var windows = SDL_GetWindows();
            int left;
            SDL_GetWindowPosition(windows![0], &left, null);
            Assert.Equal((900, 500, true), (world.Screen.Width, world.Screen.Height, expected == null ? left < x : left == expected));
        }
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
    }

    [Fact]
    public void Without_a_display_there_is_a_sentence()
    {
        // SDL has no driver of this name, so making the window fails, and the constructor must
        // turn that into a WindowException.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "none"u8);
        using var world = new World();
        var fault = Assert.Throws<WindowException>(() => new Window(world, new WindowOptions { Title = "Mercavia" }));
        Assert.StartsWith("Mercavia needs a display: ", fault.Message);
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
    }
}
