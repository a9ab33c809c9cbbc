using Mercavia.Engine;
using PadButton = Mercavia.Engine.ButtonState;

namespace Mercavia;

/// <summary>
/// Reads gamepads by names such as "Gamepad 0 A": the place of a pad, and a control by what most pads call it. A pad that is pulled out leaves
/// its place empty for the next one.
/// </summary>
public sealed class NamedGamepadInput(Devices devices)
{
    static readonly PadButton Idle = new();

    static readonly Dictionary<string, Func<Gamepad, PadButton>> Buttons = new()
    {
        ["A"] = static pad => pad.South,
        ["B"] = static pad => pad.East,
        ["X"] = static pad => pad.West,
        ["Y"] = static pad => pad.North,
        ["LB"] = static pad => pad.LeftShoulder,
        ["RB"] = static pad => pad.RightShoulder,
        ["Start"] = static pad => pad.Start,
        ["Back"] = static pad => pad.Select,
        ["LeftStickButton"] = static pad => pad.LeftStickPress,
        ["RightStickButton"] = static pad => pad.RightStickPress,
        ["LeftTriggerAxis"] = static pad => pad.LeftTriggerPress,
        ["RightTriggerAxis"] = static pad => pad.RightTriggerPress,
    };

    static readonly Dictionary<string, Func<Gamepad, float>> Axes = new()
    {
        ["LeftStickHorizontal"] = static pad => pad.LeftStick.X,
        ["LeftStickVertical"] = static pad => pad.LeftStick.Y,
        ["RightStickHorizontal"] = static pad => pad.RightStick.X,
        ["RightStickVertical"] = static pad => pad.RightStick.Y,
        ["DirectionalPadkHorizontal"] = static pad => Pull(pad.Right, pad.Left),
        ["DirectionalPadVertical"] = static pad => Pull(pad.Up, pad.Down),
        ["LeftTriggerAxis"] = static pad => pad.LeftTrigger,
        ["RightTriggerAxis"] = static pad => pad.RightTrigger,
    };

    readonly List<Gamepad?> _places = new();

    /// <summary>The pads by their places; null where none is plugged in.</summary>
    public IReadOnlyList<Gamepad?> Places => _places;

    /// <summary>Looks which pads came and went.</summary>
    public void Update()
    {
        for (int i = 0; i < _places.Count; i++)
            if (_places[i] is { } pad && !devices.Gamepads.Contains(pad))
                _places[i] = null;
        for (int i = 0; i < devices.Gamepads.Count; i++)
        {
            var pad = devices.Gamepads[i];
            if (_places.Contains(pad))
                continue;
            int free = _places.IndexOf(null);
            if (free < 0)
                _places.Add(pad);
            else
                _places[free] = pad;
        }
    }

    /// <summary>How to read a button, or an axis as one; a place without a pad has them all at rest.</summary>
    public Func<PadButton> FindButton(string name)
    {
        var (place, button) = Find(name, Buttons);
        return () => PadAt(place) is { } pad ? button(pad) : Idle;
    }

    /// <inheritdoc cref="FindButton"/>
    public Func<float> FindAxis(string name)
    {
        var (place, axis) = Find(name, Axes);
        return () => PadAt(place) is { } pad ? axis(pad) : 0;
    }

    Gamepad? PadAt(int place) => place < _places.Count ? _places[place] : null;

    static (int Place, T Control) Find<T>(string name, Dictionary<string, T> controls) =>
        name.Split(' ') is ["Gamepad", var number, var control] && controls.TryGetValue(control, out var found)
            ? (int.Parse(number), found)
            : throw new ArgumentException($"No gamepad has \"{name}\"");

    static float Pull(PadButton more, PadButton less) => (more.Down ? 1 : 0) - (less.Down ? 1 : 0);
}
