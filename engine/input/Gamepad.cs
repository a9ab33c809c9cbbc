using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Whose signs are printed on a gamepad.</summary>
public enum GamepadMake
{
    /// <summary>Letters A, B, X, Y with A below; also where nothing is known.</summary>
    Common,
    PlayStation,

    /// <summary>The same letters with A on the right.</summary>
    Nintendo,
}

/// <summary>
/// A gamepad. Buttons are named by their place on a common one; where letters are printed in other places, the letter counts. Sticks run from -1 to
/// 1 with up positive, triggers from 0 to 1.
/// </summary>
public sealed class Gamepad
{
    /// <summary>From here on a stick or trigger is pushed; at rest none stands quite still.</summary>
    const float Used = .5f;

    readonly ButtonState[] _buttons;

    public Gamepad(int id, string name, GamepadMake make = GamepadMake.Common, string? mark = null)
    {
        (Id, Name, Make, Mark) = (id, name, make, mark);
        _buttons =
        [
            North,
            East,
            South,
            West,
            Up,
            Right,
            Down,
            Left,
            LeftShoulder,
            RightShoulder,
            LeftStickPress,
            RightStickPress,
            Start,
            Select,
            LeftTriggerPress,
            RightTriggerPress,
        ];
    }

    /// <summary>Stays the same while the pad is connected, and never comes again.</summary>
    public int Id { get; }

    public string Name { get; }

    public GamepadMake Make { get; }

    /// <summary>What tells it from others of its kind, also when it comes again: its number, or where it's plugged in. Null where nothing does.</summary>
    public string? Mark { get; }

    public ButtonState North { get; } = new();
    public ButtonState East { get; } = new();
    public ButtonState South { get; } = new();
    public ButtonState West { get; } = new();
    public ButtonState Up { get; } = new();
    public ButtonState Right { get; } = new();
    public ButtonState Down { get; } = new();
    public ButtonState Left { get; } = new();
    public ButtonState LeftShoulder { get; } = new();
    public ButtonState RightShoulder { get; } = new();
    public ButtonState LeftStickPress { get; } = new();
    public ButtonState RightStickPress { get; } = new();
    public ButtonState Start { get; } = new();
    public ButtonState Select { get; } = new();

    /// <summary>The trigger as a button: down from the middle on.</summary>
    public ButtonState LeftTriggerPress { get; } = new();
    public ButtonState RightTriggerPress { get; } = new();

    public Vector2 LeftStick { get; set; }
    public Vector2 RightStick { get; set; }

    public float LeftTrigger
    {
        get;
        set
        {
            field = value;
            LeftTriggerPress.Set(value >= Used);
        }
    }

    public float RightTrigger
    {
        get;
        set
        {
            field = value;
            RightTriggerPress.Set(value >= Used);
        }
    }

    /// <summary>Somebody does something with it in this frame.</summary>
    public bool InUse { get; private set; }

    internal void Update()
    {
        InUse = LeftStick.LengthSquared() > Used * Used || RightStick.LengthSquared() > Used * Used;
        foreach (var button in _buttons)
        {
            button.Update();
            InUse |= button.Down || button.Pressed;
        }
    }
}
