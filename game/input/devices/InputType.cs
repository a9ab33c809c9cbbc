namespace Mercavia;

/// <summary>What the player plays with, which decides what hints and focus look like.</summary>
public enum InputType
{
    /// <summary>Mouse, touch and keyboard.</summary>
    Standart = 0,
    Gamepad = 1,
    PlaystationController = 2,
}
