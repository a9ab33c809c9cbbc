namespace Mercavia;

/// <summary>How many frames a second the player wants.</summary>
public enum FrameRate
{
    Fps30 = 30,
    Fps60 = 60,
    Fps140 = 140,
}
