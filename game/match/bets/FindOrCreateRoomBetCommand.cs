namespace Mercavia;

/// <summary>Joins any table of the mode, or opens one where there is none.</summary>
/// <inheritdoc cref="BetCommand"/>
public sealed class FindOrCreateRoomBetCommand(IContext context, GameModeSettings search, Action onJoined, Func<bool>? isStopped = null)
    : CreateRoomBetCommand(context, search, onJoined, isStopped)
{
    protected override void OnReadyToStart()
    {
        RoomManagement.RandomJoinFailed += OnNotFound;
        if (!RoomManagement.JoinRandomRoom(GetRoomProperties()))
            OnNotFound(ConnectionReason.UNDEFINED);
    }

    protected override void StopListening()
    {
        base.StopListening();
        RoomManagement.RandomJoinFailed -= OnNotFound;
    }

    void OnNotFound(ConnectionReason reason)
    {
        RoomManagement.RandomJoinFailed -= OnNotFound;
        CreateRoom();
    }
}
