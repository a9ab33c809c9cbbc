/*
 * Answers IInputScheme for one numbered place of a NamedGamepadInput. On construction the control
 * names are resolved once into reader functions; the properties call these, and a reader looks up
 * the pad at its place on each call. A pad plugged in later is thus read without a new scheme,
 * once NamedGamepadInput.Update has given it the place, and an empty place reads as buttons at
 * rest and axes at 0. IsActive does not gate these readings; StandaloneGamepads uses it to pick
 * the active scheme.
 */
using PadButton = Mercavia.Engine.ButtonState;

namespace Mercavia;

/// <summary>Reads whichever pad has a place, by the names of its controls.</summary>
public sealed class StandaloneGamepadInputScheme(NamedGamepadInput input, int index) : IInputScheme
{
    /// <summary>
    /// For index 0 the first name is "Gamepad 0 A", which finds the south button of place 0. A
    /// control missing from the table throws an ArgumentException here, at construction, not at the
    /// first reading.
    /// </summary>
    readonly Func<PadButton> _south = input.FindButton($"Gamepad {index} A"),
        _east = input.FindButton($"Gamepad {index} B"),
        _west = input.FindButton($"Gamepad {index} X"),
        _north = input.FindButton($"Gamepad {index} Y"),
        _leftBumper = input.FindButton($"Gamepad {index} LB"),
        _rightBumper = input.FindButton($"Gamepad {index} RB"),
        _start = input.FindButton($"Gamepad {index} Start"),
        _back = input.FindButton($"Gamepad {index} Back"),
        _leftStick = input.FindButton($"Gamepad {index} LeftStickButton"),
        _rightStick = input.FindButton($"Gamepad {index} RightStickButton"),
        _leftTrigger = input.FindButton($"Gamepad {index} LeftTriggerAxis"),
        _rightTrigger = input.FindButton($"Gamepad {index} RightTriggerAxis");

    /// <summary>
    /// The names must match the keys of NamedGamepadInput to the letter. The two trigger names
    /// stand in both of its tables: here they give the pull as a number, above they give a button
    /// state.
    /// </summary>
    readonly Func<float> _leftX = input.FindAxis($"Gamepad {index} LeftStickHorizontal"),
        _leftY = input.FindAxis($"Gamepad {index} LeftStickVertical"),
        _rightX = input.FindAxis($"Gamepad {index} RightStickHorizontal"),
        _rightY = input.FindAxis($"Gamepad {index} RightStickVertical"),
        _padX = input.FindAxis($"Gamepad {index} DirectionalPadkHorizontal"),
        _padY = input.FindAxis($"Gamepad {index} DirectionalPadVertical"),
        _leftPull = input.FindAxis($"Gamepad {index} LeftTriggerAxis"),
        _rightPull = input.FindAxis($"Gamepad {index} RightTriggerAxis");

    public int Index => index;

    /// <summary>Its pad is listened to.</summary>
    public bool IsActive { get; set; } = true;

    public bool StandartSelectButtonPressed => SouthButtonPressed;
    public bool SouthButtonPressed => _south().Pressed;
    public bool EastButtonPressed => _east().Pressed;
    public bool WestButtonPressed => _west().Pressed;
    public bool NorthButtonPressed => _north().Pressed;
    public bool SouthButtonPressing => _south().Down;
    public bool EastButtonPressing => _east().Down;
    public bool WestButtonPressing => _west().Down;
    public bool NorthButtonPressing => _north().Down;
    public bool LeftBumperPressed => _leftBumper().Pressed;
    public bool RightBumperPressed => _rightBumper().Pressed;
    public bool StartButtonPressed => _start().Pressed;
    public bool BackButtonPressed => _back().Pressed;
    public bool LeftStickButtonPressed => _leftStick().Pressed;
    public bool RightStickButtonPressed => _rightStick().Pressed;
    public float LeftStickVertical => _leftY();
    public float LeftStickHorizontal => _leftX();
    public float RightStickVertical => _rightY();
    public float RightStickHorizontal => _rightX();
    /// <summary>
    /// Derived from the axis, so left and right held together give 1 − 1 = 0 and neither direction
    /// is true.
    /// </summary>
    public bool DPadLeft => DPadHorizontal < 0;
    public bool DPadRight => DPadHorizontal > 0;
    public bool DPadUp => DPadVertical > 0;
    public bool DPadDown => DPadVertical < 0;
    public float DPadVertical => _padY();
    public float DPadHorizontal => _padX();

    /// <summary>How far it is pulled, from 0 to 1.</summary>
    public float LeftTrigger => _leftPull();
    public float RightTrigger => _rightPull();
    public bool LeftTriggerPressed => _leftTrigger().Pressed;
    public bool RightTriggerPressed => _rightTrigger().Pressed;
    public bool LeftTriggerIsPressing => _leftTrigger().Down;
    public bool RightTriggerIsPressing => _rightTrigger().Down;
    /// <summary>
    /// Constant, whatever pad has the place.
    /// </summary>
    public bool LeftTriggerPressedAlternative => false;
    public bool RightTriggerPressedAlternative => false;
}
