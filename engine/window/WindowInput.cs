/*
 * Carries SDL's events into the world's Devices, and tells SDL in return where the world is
 * writing. Take sorts each event by type: mouse, key and pad buttons end in ButtonState.Set,
 * fingers go through Touch, and sticks and triggers through Move. Pad events reach their Gamepad
 * through _pads, which Connect fills and a removal or Dispose empties. FollowWriting runs the
 * other way: it reads the world's caret and switches the system's text input to match. Positions
 * reach the devices in pixels, while SDL's mouse and text area use window coordinates.
 */
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>Hands what the system's devices report on to the world's devices.</summary>
sealed unsafe class WindowInput : IDisposable
{
    readonly World _world;
    /// <summary>
    /// Only borrowed: Dispose closes the pads but leaves the window alone.
    /// </summary>
    readonly SDL_Window* _window;
    /// <summary>
    /// Pads opened here, by SDL's id. The handle is held as nint because a pointer can't be a type
    /// argument, and it must be closed when its entry goes.
    /// </summary>
    readonly Dictionary<SDL_JoystickID, (Gamepad Pad, nint Handle)> _pads = new();
    /// <summary>
    /// The index is the finger's number for Touches, and default marks a free place. Places are
    /// reused but never removed: with two fingers at 0 and 1, lifting the first leaves the second
    /// at 1, and the next finger down gets 0.
    /// </summary>
    readonly List<SDL_FingerID> _fingers = new();
    /// <summary>
    /// The caret last told to the system, in pixels, so that FollowWriting speaks up only when it
    /// moves.
    /// </summary>
    SKRect _caret;

    public WindowInput(World world, SDL_Window* window)
    {
        _world = world;
        _window = window;
    }

    Devices Devices => _world.Input;

    /// <summary>
    /// Events of other types pass without effect.
    /// </summary>
    public void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Devices.Mouse.MoveTo(Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                // Moves first, so that the press counts where it happened even if no motion was
                // reported before it.
                Devices.Mouse.MoveTo(Pixel(e.button.x, e.button.y));
                ButtonOf(e.button.Button)?.Set(e.button.down);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                // A drag goes on outside.
                if (Devices.Mouse is { Left.Down: false, Right.Down: false, Middle.Down: false })
                    Devices.Mouse.MoveTo(Mouse.Nowhere);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // With reversed scrolling SDL hands over negated amounts; the factor turns them
                // back, so a flipped (0, 1) becomes (0, -1).
                float way = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
                Devices.Mouse.Turn(new Vector2(e.wheel.x, e.wheel.y) * way);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Touch(e.Type, e.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                // Scancodes name the key's place, not the letter printed on it. Keys without a
                // counterpart are dropped.
                if (Keys.Of(e.key.scancode) is not Key.None and var key)
                    Devices.Keyboard[key].Set(e.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // Text comes apart from key events, and only while FollowWriting has text input
                // switched on.
                Devices.Keyboard.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                Connect(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                // Removing comes first, so a pad that never got into _pads is passed over and no
                // handle is closed twice.
                if (_pads.Remove(e.gdevice.which, out var gone))
                {
                    // The action uses the Gamepad alone, not SDL's handle, so closing the handle
                    // next doesn't disturb it.
                    _world.Do(() => Devices.Disconnect(gone.Pad));
                    SDL_CloseGamepad((SDL_Gamepad*)gone.Handle);
                }
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                if (_pads.TryGetValue(e.gbutton.which, out var pressed))
                    ButtonOf(pressed.Pad, e.gbutton.Button)?.Set(e.gbutton.down);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                // An axis runs from -32768 to 32767. Dividing by 32767 makes the lowest value
                // slightly less than -1, which Max cuts to exactly -1.
                if (_pads.TryGetValue(e.gaxis.which, out var moved))
                    Move(moved.Pad, e.gaxis.Axis, Math.Max(-1, e.gaxis.value / 32767f));
                break;
        }
    }

    /// <summary>Nothing stays pressed in a window that no longer hears when it is released.</summary>
    public void LetGo()
    {
        // Walks a copy, so that Set may change what Known holds without breaking the loop.
        foreach (var key in Devices.Keyboard.Known.ToArray())
            Devices.Keyboard[key].Set(false);
    }

    /// <summary>
    /// From window coordinates to pixels: at density 2, (100, 50) becomes (200, 100).
    /// </summary>
    Vector2 Pixel(float x, float y) => new Vector2(x, y) * Density;

    /// <summary>
    /// SDL answers 0 when it fails; the lower bound keeps the divisions in FollowWriting from
    /// dividing by zero. Asked anew each time, since the density can change while the window lives.
    /// </summary>
    float Density => Math.Max(SDL_GetWindowPixelDensity(_window), 1e-3f);

    /// <summary>
    /// Has the system put letters together only while somebody writes, and tells it where, for its lists of suggestions. At other times
    /// keys are keys, and no keyboard covers the screen.
    /// </summary>
    public void FollowWriting()
    {
        bool writing = _world.Selection.CaretArea != null;
        // Compares with SDL's own state, so starting and stopping happen only on a change and not
        // on each call.
        if (writing != SDL_TextInputActive(_window))
        {
            if (writing)
                SDL_StartTextInput(_window);
            else
                SDL_StopTextInput(_window);
        }
        if (_world.Selection.CaretArea is not { } caret || caret == _caret)
            return;
        _caret = caret;
        // The reverse of Pixel: at density 2 a caret at 300 lies at 150. A caret one pixel wide
        // would be cut to 0, so the width is held at 1 or more.
        var area = new SDL_Rect
        {
            x = (int)(caret.Left / Density),
            y = (int)(caret.Top / Density),
            w = Math.Max(1, (int)(caret.Width / Density)),
            h = (int)(caret.Height / Density),
        };
        SDL_SetTextInputArea(_window, &area, 0);
    }

    /// <summary>
    /// Null for further buttons, such as those at the side; Take then sets nothing.
    /// </summary>
    ButtonState? ButtonOf(SDLButton button) =>
        button switch
        {
            SDLButton.SDL_BUTTON_LEFT => Devices.Mouse.Left,
            SDLButton.SDL_BUTTON_RIGHT => Devices.Mouse.Right,
            SDLButton.SDL_BUTTON_MIDDLE => Devices.Mouse.Middle,
            _ => null,
        };

    /// <summary>
    /// Turns SDL's finger id into a small number that stays the same until the finger lifts, then
    /// reports the touch under it.
    /// </summary>
    void Touch(SDL_EventType type, in SDL_TouchFingerEvent finger)
    {
        int at = _fingers.IndexOf(finger.fingerID);
        if (at < 0)
        {
            // Only a finger going down gets a number; motion or an end from an unknown finger is
            // ignored.
            if (type != SDL_EventType.SDL_EVENT_FINGER_DOWN)
                return;
            // A finger keeps its number while it is down.
            at = _fingers.IndexOf(default);
            if (at < 0)
            {
                at = _fingers.Count;
                _fingers.Add(default);
            }
            _fingers[at] = finger.fingerID;
        }
        bool ends = type is SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED;
        // Frees the place before the return below, or the mouse's finger would hold it forever.
        // The number stays in at for the call to End.
        if (ends)
            _fingers[at] = default;
        // The system moves the mouse with the first finger, and a pressed mouse is a touch already.
        if (at == Touches.MouseFinger)
            return;
        // SDL gives fingers as fractions of the window, not as coordinates, so density plays no
        // part: 0.5 across a screen of 1920 is 960.
        var pixel = new Vector2(finger.x * _world.Screen.Width, finger.y * _world.Screen.Height);
        if (ends)
            Devices.Touches.End(at, pixel);
        else if (type == SDL_EventType.SDL_EVENT_FINGER_DOWN)
            Devices.Touches.Begin(at, pixel);
        else
            Devices.Touches.Move(at, pixel);
    }

    void Connect(SDL_JoystickID id)
    {
        var handle = SDL_OpenGamepad(id);
        // A pad that doesn't open stays out of _pads, so its later events are dropped. A known id
        // isn't connected a second time.
        if (handle == null || _pads.ContainsKey(id))
            return;
        // Without a serial number the device path tells pads apart; that may be null too.
        var pad = new Gamepad(
            (int)id,
            SDL_GetGamepadName(handle) ?? "Gamepad",
            MakeOf(SDL_GetGamepadType(handle)),
            SDL_GetGamepadSerial(handle) ?? SDL_GetGamepadPath(handle)
        );
        _pads[id] = (pad, (nint)handle);
        _world.Do(() => Devices.Connect(pad));
    }

    /// <summary>
    /// The make decides whether ButtonOf swaps the four letter buttons, which happens for Nintendo
    /// only. Types not listed, Xbox among them, count as Common.
    /// </summary>
    static GamepadMake MakeOf(SDL_GamepadType type) =>
        type switch
        {
            SDL_GamepadType.SDL_GAMEPAD_TYPE_PS3 or SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4 or SDL_GamepadType.SDL_GAMEPAD_TYPE_PS5 =>
                GamepadMake.PlayStation,
            SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_PRO
            or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_LEFT
            or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT
            or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_PAIR => GamepadMake.Nintendo,
            _ => GamepadMake.Common,
        };

    /// <summary>The system names buttons by their place; players know them by their letters.</summary>
    static ButtonState? ButtonOf(Gamepad pad, SDL_GamepadButton button) =>
        (pad.Make == GamepadMake.Nintendo ? Opposite(button) : button) switch
        {
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => pad.North,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => pad.East,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => pad.South,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => pad.West,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => pad.Up,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => pad.Right,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => pad.Down,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => pad.Left,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => pad.LeftShoulder,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => pad.RightShoulder,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK => pad.LeftStickPress,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK => pad.RightStickPress,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => pad.Start,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => pad.Select,
            _ => null,
        };

    /// <summary>Where the same letter is on a pad that has its A below.</summary>
    static SDL_GamepadButton Opposite(SDL_GamepadButton button) =>
        button switch
        {
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH,
            SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST,
            _ => button,
        };

    /// <summary>
    /// Each event carries one axis, so the stick's other coordinate is kept.
    /// </summary>
    static void Move(Gamepad pad, SDL_GamepadAxis axis, float value)
    {
        switch (axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX:
                pad.LeftStick = pad.LeftStick with { X = value };
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                // SDL's vertical axes grow downwards. Negated, a stick pushed fully up goes from
                // -1 to 1.
                pad.LeftStick = pad.LeftStick with { Y = -value };
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX:
                pad.RightStick = pad.RightStick with { X = value };
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY:
                pad.RightStick = pad.RightStick with { Y = -value };
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER:
                pad.LeftTrigger = value;
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER:
                pad.RightTrigger = value;
                break;
        }
    }

    /// <summary>
    /// Does for each pad what its removal would do. Clearing afterwards leaves a second call
    /// nothing to close.
    /// </summary>
    public void Dispose()
    {
        foreach (var (pad, handle) in _pads.Values)
        {
            _world.Do(() => Devices.Disconnect(pad));
            SDL_CloseGamepad((SDL_Gamepad*)handle);
        }
        _pads.Clear();
    }
}
