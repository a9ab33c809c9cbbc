namespace Mercavia;

/// <summary>What the button of a lobby does at the moment.</summary>
public enum PlayButtonState
{
    Undefined = 0,
    Play = 1,
    Cancel = 2,

    /// <summary>An answer is under way.</summary>
    WaitResponse = 3,

    /// <summary>It was just pressed.</summary>
    CoolDown = 4,

    /// <summary>The match is near: nobody leaves any more.</summary>
    BlockCancel = 5,
    BlockCancelFirstPlayer = 6,
}
