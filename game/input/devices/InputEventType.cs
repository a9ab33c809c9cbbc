namespace Mercavia;

/// <summary>
/// Everything that can be done with a gamepad. A "pressed" control went down in this frame, a "pressing" one is held. Steps come at
/// intervals while a direction is held, the others of sticks and D-pad in every frame.
/// </summary>
public enum InputEventType
{
    SouthButtonPressed = 0,
    EastButtonPressed = 1,
    WestButtonPressed = 2,
    NorthButtonPressed = 3,
    DirectionalPadUp = 4,
    DirectionalPadDown = 5,
    DirectionalPadLeft = 6,
    DirectionalPadRight = 7,
    LeftBumperPressed = 8,
    RightBumperPressed = 9,
    LeftTriggerDown = 10,
    RightTriggerDown = 11,
    StartButtonPressed = 12,
    BackButtonPressed = 13,
    LeftStepStickUp = 14,
    LeftStepStickDown = 15,
    LeftStepStickLeft = 16,
    LeftStepStickRight = 17,
    RightStepStickUp = 18,
    RightStepStickDown = 19,
    RightStepStickLeft = 20,
    RightStepStickRight = 21,
    LeftStickUp = 22,
    LeftStickDown = 23,
    LeftStickLeft = 24,
    LeftStickRight = 25,
    RightStickUp = 26,
    RightStickDown = 27,
    RightStickLeft = 28,
    RightStickRight = 29,
    LeftStickButtonPressed = 30,
    RightStickButtonPressed = 31,
    DpadUpContinuous = 32,
    DpadDownContinuous = 33,
    DpadLeftContinuous = 34,
    DpadRightContinuous = 35,
    LeftTriggerPressing = 36,
    RightTriggerPressing = 37,

    /// <summary>Only pads in two halves have it.</summary>
    LeftTriggerPressedJoyconZL = 38,
    RightTriggerPressedJoyconZR = 39,
    SouthButtonPressing = 40,
    EastButtonPressing = 41,
    WestButtonPressing = 42,
    NorthButtonPressing = 43,
}

/// <summary>Whose pad is listened to.</summary>
public enum InputAvaliability
{
    /// <summary>That of the player whose turn it is.</summary>
    All = 0,

    /// <summary>That of the player to whom the device belongs.</summary>
    MainContollerOnly = 1,
}
