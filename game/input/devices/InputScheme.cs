/*
 * Answers IInputScheme straight from the one Gamepad given to the constructor. Nothing is stored:
 * a property reads the pad's state at the moment it is asked, so two reads may differ if the pad
 * was updated between them. The button names ending in Pressed read a button's Pressed, those
 * ending in Pressing read its Down.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Reads a pad of the system.</summary>
public sealed class InputScheme(Gamepad gamepad) : IInputScheme
{
    /// <summary>
    /// Selecting is the south button here, so both properties give the same answer.
    /// </summary>
    public bool StandartSelectButtonPressed => SouthButtonPressed;
    public bool SouthButtonPressed => gamepad.South.Pressed;
    public bool EastButtonPressed => gamepad.East.Pressed;
    public bool WestButtonPressed => gamepad.West.Pressed;
    public bool NorthButtonPressed => gamepad.North.Pressed;
    public bool SouthButtonPressing => gamepad.South.Down;
    public bool EastButtonPressing => gamepad.East.Down;
    public bool WestButtonPressing => gamepad.West.Down;
    public bool NorthButtonPressing => gamepad.North.Down;
    public bool LeftBumperPressed => gamepad.LeftShoulder.Pressed;
    public bool RightBumperPressed => gamepad.RightShoulder.Pressed;
    public bool StartButtonPressed => gamepad.Start.Pressed;
    public bool BackButtonPressed => gamepad.Select.Pressed;
    public bool LeftStickButtonPressed => gamepad.LeftStickPress.Pressed;
    public bool RightStickButtonPressed => gamepad.RightStickPress.Pressed;
    public float LeftStickVertical => gamepad.LeftStick.Y;
    public float LeftStickHorizontal => gamepad.LeftStick.X;
    public float RightStickVertical => gamepad.RightStick.Y;
    public float RightStickHorizontal => gamepad.RightStick.X;
    public bool DPadLeft => gamepad.Left.Down;
    public bool DPadRight => gamepad.Right.Down;
    public bool DPadUp => gamepad.Up.Down;
    public bool DPadDown => gamepad.Down.Down;
    /// <summary>
    /// Up alone gives 1 and down alone −1; both held cancel out, 1 − 1 = 0, though DPadUp and
    /// DPadDown are then both true.
    /// </summary>
    public float DPadVertical => (DPadUp ? 1 : 0) - (DPadDown ? 1 : 0);
    public float DPadHorizontal => (DPadRight ? 1 : 0) - (DPadLeft ? 1 : 0);
    public bool LeftTriggerPressed => gamepad.LeftTriggerPress.Pressed;
    public bool RightTriggerPressed => gamepad.RightTriggerPress.Pressed;
    public bool LeftTriggerIsPressing => gamepad.LeftTriggerPress.Down;
    public bool RightTriggerIsPressing => gamepad.RightTriggerPress.Down;
    /// <summary>
    /// Constant, so no state of the pad turns these two on.
    /// </summary>
    public bool LeftTriggerPressedAlternative => false;
    public bool RightTriggerPressedAlternative => false;
}
