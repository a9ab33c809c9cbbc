using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A gamepad. Buttons are named by their place, sticks run from -1 to 1 with up positive, triggers from 0 to 1.</summary>
public sealed class Gamepad(int id, string name)
{
    /// <summary>Stays the same while the pad is connected.</summary>
    public int Id { get; } = id;

    public string Name { get; } = name;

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

    public Vector2 LeftStick { get; set; }
    public Vector2 RightStick { get; set; }
    public float LeftTrigger { get; set; }
    public float RightTrigger { get; set; }

    public IEnumerable<ButtonState> Buttons =>
        [North, East, South, West, Up, Right, Down, Left, LeftShoulder, RightShoulder, LeftStickPress, RightStickPress, Start, Select];

    internal void Update()
    {
        foreach (var button in Buttons)
            button.Update();
    }
}
