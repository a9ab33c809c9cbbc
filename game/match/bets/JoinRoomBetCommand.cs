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
    }

    void OnJoinFailed(ConnectionReason reason)
    {
        Unsubscribe();
        onFailed(reason);
        Complete();
    }
}
