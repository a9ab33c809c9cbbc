namespace Mercavia;

/// <summary>What the pictures of a hint are drawn for.</summary>
public enum InputHelpHintVariant
{
    None = -1,
    Mouse = 10,
    Gamepad = 11,
    PlaystationController = 12,

    /// <summary>Fingers on the screen.</summary>
    Touch = 13,
    NS_Normal = 21,
    NS_Left = 22,
    NS_Right = 23,
}
