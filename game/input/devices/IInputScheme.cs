namespace Mercavia;

/// <summary>
/// One gamepad as the game reads it, whatever stands behind it. A "pressed" button went down in this frame, a "pressing" one is held;
/// axes run from -1 to 1, right and up positive.
/// </summary>
public interface IInputScheme
{
    /// <summary>The button that says yes: the lower one.</summary>
    bool StandartSelectButtonPressed { get; }
    bool SouthButtonPressed { get; }
    bool EastButtonPressed { get; }
    bool WestButtonPressed { get; }
    bool NorthButtonPressed { get; }
    bool SouthButtonPressing { get; }
    bool EastButtonPressing { get; }
    bool WestButtonPressing { get; }
    bool NorthButtonPressing { get; }
    bool LeftBumperPressed { get; }
    bool RightBumperPressed { get; }
    bool StartButtonPressed { get; }
    bool BackButtonPressed { get; }
    bool LeftStickButtonPressed { get; }
    bool RightStickButtonPressed { get; }
    float LeftStickVertical { get; }
    float LeftStickHorizontal { get; }
    float RightStickVertical { get; }
    float RightStickHorizontal { get; }
    bool DPadLeft { get; }
    bool DPadRight { get; }
    bool DPadUp { get; }
    bool DPadDown { get; }
    float DPadVertical { get; }
    float DPadHorizontal { get; }
    bool LeftTriggerPressed { get; }
    bool RightTriggerPressed { get; }
    bool LeftTriggerIsPressing { get; }
    bool RightTriggerIsPressing { get; }

    /// <summary>The further triggers of pads in two halves.</summary>
    bool LeftTriggerPressedAlternative { get; }
    bool RightTriggerPressedAlternative { get; }
}
