namespace Mercavia;

/// <summary>How far a room has come from its lobby to the end of its match.</summary>
public enum RoomState
{
    Lobby = 0,
    PreStartCountdown = 1,
    ConfirmStart = 2,
    InProgress = 3,
    Finished = 4,
}
