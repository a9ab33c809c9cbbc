namespace Mercavia.Services;

/// <summary>Where a <see cref="RoomClient"/> stands.</summary>
public enum RoomClientState
{
    NeverConnected,
    Connecting,

    /// <summary>Connected to a region, outside lobbies and rooms.</summary>
    OnMaster,
    InLobby,

    /// <summary>A room was asked for and hasn't answered yet.</summary>
    Joining,
    InRoom,
    Leaving,
    Disconnecting,
    Disconnected,
}

/// <summary>Why a connection ended.</summary>
public enum DisconnectCause
{
    /// <summary>The client asked for it.</summary>
    ClientLogic,

    /// <summary>The server ended it, for instance on behalf of a room's master.</summary>
    ServerLogic,

    /// <summary>The server never let the client in: nobody answers, or it doesn't know the player.</summary>
    ConnectFailed,

    /// <summary>The line broke or fell silent.</summary>
    ConnectionLost,
}
