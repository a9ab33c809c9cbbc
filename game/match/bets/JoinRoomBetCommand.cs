namespace Mercavia;

/// <summary>Joins one certain table.</summary>
/// <inheritdoc cref="BetCommand"/>
/// <param name="onFailed">Hears why he has no seat there.</param>
public sealed class JoinRoomBetCommand(
    IContext context,
    string roomName,
    GameModeSettings search,
    Action onJoined,
    Action<ConnectionReason> onFailed,
    Func<bool>? isStopped = null
) : BetCommand(context, search, onJoined, isStopped)
{
    ConnectionReason _reason;

    protected override void OnReadyToStartSuccess()
    {
        Log.Info("JOIN ROOM NAME=" + roomName);
        RoomManagement.JoinRoomFailed += OnJoinFailed;
        RoomManagement.JoinRoom(roomName);
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        RoomManagement.JoinRoomFailed -= OnJoinFailed;
        RoomManagement.RandomJoinFailed -= OnNotFound;
    }

    void OnJoinFailed(ConnectionReason reason)
    {
        _reason = reason;
        RoomManagement.JoinRoomFailed -= OnJoinFailed;
        // The service may have brought those who sat there to others who wait for the same.
        RoomManagement.RandomJoinFailed += OnNotFound;
        if (reason != ConnectionReason.RoomDoesNotExist || IsStopped || !RoomManagement.JoinRandomRoom(CreateMatchingAndLobbyProperties()))
            OnNotFound(reason);
    }

    void OnNotFound(ConnectionReason _)
    {
        Unsubscribe();
        onFailed(_reason);
        Complete();
    }
}
