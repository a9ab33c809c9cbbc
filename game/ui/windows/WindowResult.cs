namespace Mercavia;

/// <summary>How a window was closed.</summary>
public enum WindowResult
{
    Undefined = 0,
    Back = 1,

    /// <summary>All windows go, because the match is left.</summary>
    Quit = 2,

    Yes = 3,
    No = 4,
    Cancel = 5,
    Roll = 6,
    Pay = 7,
    Card = 8,
    StartGamePlay = 9,
    GameEnded = 10,
}
