/*
 * Turns control paths into functions that read the devices, and pressed controls back into paths.
 * Find matches a path once; the function it returns looks at the devices at each call, so it can
 * be kept for many frames. Mouse movement and finger numbers are held here and renewed by Update,
 * which has to run once a frame before the functions are called, as Actions does. Where several
 * gamepads or keys answer to one path, their readings are merged into one.
 */
using System.Numerics;
using System.Text.RegularExpressions;

namespace Mercavia.Engine;

/// <summary>
/// Every control of a world's devices by its path: "keyboard/t", "keyboard/anyKey", "mouse/left", "mouse/position", "mouse/wheel/y",
/// "pointer/press" (mouse or first finger), "pointer/delta", "touch/1/press", "gamepad/south", "gamepad/leftStick/up", "gamepad/dpad".
/// </summary>
sealed partial class Controls(Devices devices)
{
    /// <summary>
    /// Find and Pressed share this table, so a name added here can be bound and is also reported
    /// when it goes down.
    /// </summary>
    static readonly Dictionary<string, Func<Gamepad, ButtonState>> PadButtons = new()
    {
        ["north"] = pad => pad.North,
        ["east"] = pad => pad.East,
        ["south"] = pad => pad.South,
        ["west"] = pad => pad.West,
        ["up"] = pad => pad.Up,
        ["right"] = pad => pad.Right,
        ["down"] = pad => pad.Down,
        ["left"] = pad => pad.Left,
        ["leftShoulder"] = pad => pad.LeftShoulder,
        ["rightShoulder"] = pad => pad.RightShoulder,
        ["leftStickPress"] = pad => pad.LeftStickPress,
        ["rightStickPress"] = pad => pad.RightStickPress,
        ["start"] = pad => pad.Start,
        ["select"] = pad => pad.Select,
    };

    /// <summary>
    /// Triggers fill X alone, as buttons do. Opposite sides of the dpad cancel out, and a diagonal
    /// gives (1, 1), which is longer than 1.
    /// </summary>
    static readonly Dictionary<string, Func<Gamepad, Vector2>> PadAxes = new()
    {
        ["leftStick"] = pad => pad.LeftStick,
        ["rightStick"] = pad => pad.RightStick,
        ["leftTrigger"] = pad => new Vector2(pad.LeftTrigger, 0),
        ["rightTrigger"] = pad => new Vector2(pad.RightTrigger, 0),
        ["dpad"] = pad => new Vector2((pad.Right.Down ? 1 : 0) - (pad.Left.Down ? 1 : 0), (pad.Up.Down ? 1 : 0) - (pad.Down.Down ? 1 : 0)),
    };

    /// <summary>
    /// Looked up by the exact name of the Key, so NameOf first brings "leftBracket" to
    /// "LeftBracket" through KeyOf.
    /// </summary>
    static readonly Dictionary<string, string> Signs = new()
    {
        ["Minus"] = "-",
        ["Equal"] = "=",
        ["LeftBracket"] = "[",
        ["RightBracket"] = "]",
        ["Backslash"] = "\\",
        ["Semicolon"] = ";",
        ["Quote"] = "'",
        ["Backquote"] = "`",
        ["Comma"] = ",",
        ["Period"] = ".",
        ["Slash"] = "/",
    };

    /// <summary>Fingers by number: each takes the lowest that is free and keeps it while it stays on the screen.</summary>
    readonly int?[] _fingers = new int?[10];

    Vector2 _mouse = Mouse.Nowhere,
        _mouseMoved;

    public void Update()
    {
        var before = _mouse;
        _mouse = devices.Mouse.Position;
        // Entering or leaving the window is no movement: from Nowhere to (400, 300) would
        // otherwise read as a jump of (401, 301).
        _mouseMoved = before == Mouse.Nowhere || _mouse == Mouse.Nowhere ? default : _mouse - before;
        // Slots are freed before new fingers are seated, so a number can be reused in the same
        // frame. An ended finger is still listed in its last frame and keeps its slot that long,
        // which lets TouchPart report the release.
        for (int i = 0; i < _fingers.Length; i++)
            if (_fingers[i] is { } finger && Find(finger) == null)
                _fingers[i] = null;
        // With fingers 7 and 9 in slots 0 and 1, lifting 7 leaves 9 in slot 1, and the next finger
        // gets 0. While all ten slots are taken a new finger gets none, and it stays without one
        // because only Began is looked at.
        for (int i = 0; i < devices.Touches.Now.Count; i++)
            if (
                devices.Touches.Now[i] is var touch
                && touch.Phase == TouchPhase.Began
                && Array.IndexOf(_fingers, touch.Finger) < 0
                && Array.IndexOf(_fingers, null) is var free and >= 0
            )
                _fingers[free] = touch.Finger;
    }

    /// <summary>How to read a control; null for a path that names none.</summary>
    public Func<ControlReading>? Find(string path) =>
        path.Split('/') switch
        {
            ["keyboard", "anyKey"] => AnyKey,
            ["keyboard", var name] when KeyOf(name) is { } key => () => ControlReading.Of(devices.Keyboard[key]),
            ["mouse", "left"] => () => ControlReading.Of(devices.Mouse.Left),
            ["mouse", "right"] => () => ControlReading.Of(devices.Mouse.Right),
            ["mouse", "middle"] => () => ControlReading.Of(devices.Mouse.Middle),
            ["mouse", "position"] => () => ControlReading.Of(_mouse),
            ["mouse", "delta"] => () => ControlReading.Of(_mouseMoved, moving: true),
            ["mouse", "wheel"] => () => ControlReading.Of(devices.Mouse.Wheel, moving: true),
            ["mouse", "wheel", "y"] => () => ControlReading.Of(new Vector2(devices.Mouse.Wheel.Y, 0), moving: true),
            ["pointer", var part] => PointerPart(part),
            ["touch", var number, var part] when int.TryParse(number, out int i) && i >= 0 && i < _fingers.Length => TouchPart(i, part),
            ["gamepad", var name] when PadButtons.TryGetValue(name, out var button) => () => OnPads(button),
            ["gamepad", var name] when PadAxes.TryGetValue(name, out var axis) => () => ControlReading.Of(Strongest(axis)),
            ["gamepad", var name, "up"] when PadAxes.TryGetValue(name, out var axis) => () =>
                ControlReading.Of(new Vector2(Math.Max(0, Strongest(axis).Y), 0)),
            ["gamepad", var name, "down"] when PadAxes.TryGetValue(name, out var axis) => () =>
                ControlReading.Of(new Vector2(Math.Max(0, -Strongest(axis).Y), 0)),
            ["gamepad", var name, "right"] when PadAxes.TryGetValue(name, out var axis) => () =>
                ControlReading.Of(new Vector2(Math.Max(0, Strongest(axis).X), 0)),
            ["gamepad", var name, "left"] when PadAxes.TryGetValue(name, out var axis) => () =>
                ControlReading.Of(new Vector2(Math.Max(0, -Strongest(axis).X), 0)),
            _ => null,
        };

    /// <summary>Paths of the buttons and keys that went down in this frame.</summary>
    public IEnumerable<string> Pressed()
    {
        // Asking the keyboard for a key that it knows adds nothing to its dictionary, so it can be
        // read while Known is being walked through.
        foreach (var key in devices.Keyboard.Known)
            if (devices.Keyboard[key].Pressed)
                yield return "keyboard/" + Lower(key.ToString());
        foreach (string button in new[] { "left", "right", "middle" })
            if (Find("mouse/" + button)!().Pressed)
                yield return "mouse/" + button;
        // A button pressed on several gamepads is named once. PadAxes isn't searched, so sticks
        // and triggers are not among the results.
        foreach (var (name, button) in PadButtons)
            if (devices.Gamepads.Any(pad => button(pad).Pressed))
                yield return "gamepad/" + name;
    }

    /// <summary>Whether a path names a control or the whole device that has it.</summary>
    public static bool Covers(string path, string control) =>
        control == path || control.StartsWith(path + "/", StringComparison.Ordinal) || (path == "keyboard/anyKey" && control == path);

    /// <summary>What is printed on a control, as far as that is known: "T", "Left Shift", "Right Stick Press".</summary>
    public static string NameOf(string path)
    {
        string[] parts = path.Split('/');
        // Of the device names only the gamepad's is left out: "gamepad/leftStick/up" gives "Left
        // Stick Up", "mouse/left" gives "Mouse Left".
        if (parts[0] != "keyboard")
            return string.Join(" ", parts.Skip(parts[0] == "gamepad" ? 1 : 0).Select(Spaced));
        // A name that is no key is kept as written, so that it can still be shown.
        string name = KeyOf(parts[^1])?.ToString() ?? parts[^1];
        return Signs.GetValueOrDefault(name, Spaced(name.Replace("Digit", "")));
    }

    static string Spaced(string name) => WordEnds().Replace(name.Length == 0 ? name : char.ToUpperInvariant(name[0]) + name[1..], " ");

    /// <summary>
    /// Matches the empty place between a small letter and a capital or digit: "LeftShift" gets its
    /// space, while "F12" stays whole.
    /// </summary>
    [GeneratedRegex("(?<=[a-z])(?=[A-Z0-9])")]
    private static partial Regex WordEnds();

    static string Lower(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    /// <summary>
    /// Enum.TryParse also takes numbers, so "12" would become whatever key has that value; names
    /// that start with a digit are refused for that reason. An empty name falls back to '0' and is
    /// refused the same way.
    /// </summary>
    static Key? KeyOf(string name) =>
        !char.IsDigit(name.FirstOrDefault('0')) && Enum.TryParse(name, ignoreCase: true, out Key key) && key != Key.None ? key : null;

    Touch? Find(int finger)
    {
        for (int i = 0; i < devices.Touches.Now.Count; i++)
            if (devices.Touches.Now[i].Finger == finger)
                return devices.Touches.Now[i];
        return null;
    }

    /// <summary>
    /// For the mouse's own finger the delta comes from _mouseMoved, as it does with no finger down,
    /// so it reads alike whether the button is held or not.
    /// </summary>
    Func<ControlReading>? PointerPart(string part) =>
        part switch
        {
            "press" => TouchPart(0, part),
            "position" => () => ControlReading.Of(First?.Position ?? _mouse),
            "delta" => () =>
                ControlReading.Of(First is { Finger: not Touches.MouseFinger } touch ? touch.Moved : _mouseMoved, moving: true),
            _ => null,
        };

    /// <summary>
    /// Slot 0 only: when its finger has left while another remains in slot 1, this is null and the
    /// pointer falls back to the mouse.
    /// </summary>
    Touch? First => _fingers[0] is { } finger ? Find(finger) : null;

    Func<ControlReading>? TouchPart(int number, string part)
    {
        // Looked up at each reading, since the finger in the slot changes while the returned
        // function is kept.
        Touch? Now() => _fingers[number] is { } finger ? Find(finger) : null;
        // While an ended finger is still listed, its press reads as released; an empty slot is
        // merely up.
        return part switch
        {
            "press" => () =>
                Now() is { } touch && touch.Phase != TouchPhase.Ended
                    ? new ControlReading(Vector2.UnitX, true, touch.Phase == TouchPhase.Began)
                    : new ControlReading(Vector2.Zero, Released: Now() != null),
            "position" => () => ControlReading.Of(Now()?.Position ?? Vector2.Zero),
            _ => null,
        };
    }

    /// <summary>
    /// Takes the whole vector of one gamepad instead of mixing them: (0.6, 0) and (0, 0.8) give (0,
    /// 0.8). Of equals the first counts, and without gamepads the result is zero.
    /// </summary>
    Vector2 Strongest(Func<Gamepad, Vector2> axis)
    {
        var strongest = Vector2.Zero;
        for (int i = 0; i < devices.Gamepads.Count; i++)
            if (axis(devices.Gamepads[i]) is var value && value.LengthSquared() > strongest.LengthSquared())
                strongest = value;
        return strongest;
    }

    ControlReading OnPads(Func<Gamepad, ButtonState> button)
    {
        var all = default(ControlReading);
        for (int i = 0; i < devices.Gamepads.Count; i++)
            all = Both(all, button(devices.Gamepads[i]));
        return all;
    }

    ControlReading AnyKey()
    {
        var all = default(ControlReading);
        foreach (var key in devices.Keyboard.Known)
            all = Both(all, devices.Keyboard[key]);
        return all;
    }

    /// <summary>
    /// Folds one more button into the reading. Released counts only when nothing is down any
    /// longer: if one of two held keys comes up, Down stays true and Released false. A second key
    /// going down does count as Pressed.
    /// </summary>
    static ControlReading Both(ControlReading one, ButtonState other)
    {
        bool down = one.Down | other.Down;
        return new ControlReading(
            down ? Vector2.UnitX : Vector2.Zero,
            down,
            one.Pressed | other.Pressed,
            (one.Released | other.Released) && !down
        );
    }
}
