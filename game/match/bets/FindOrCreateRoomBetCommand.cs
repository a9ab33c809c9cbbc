namespace Mercavia;

/// <summary>Joins any table of the mode, or opens one where there is none.</summary>
/// <inheritdoc cref="BetCommand"/>
public sealed class FindOrCreateRoomBetCommand(IContext context, GameModeSettings search, Action onJoined, Func<bool>? isStopped = null)
    : CreateRoomBetCommand(context, search, onJoined, isStopped)
{
    protected override void OnReadyToStartSuccess()
    {
        RoomManagement.RandomJoinFailed += OnNotFound;
        if (!RoomManagement.JoinRandomRoom(CreateMatchingAndLobbyProperties()))
            OnNotFound(ConnectionReason.UNDEFINED);
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        RoomManagement.RandomJoinFailed -= OnNotFound;
    }

    void OnNotFound(ConnectionReason reason)
    {
        RoomManagement.RandomJoinFailed -= OnNotFound;
        Log.Info("room NOT FOUND");
        if (IsStopped)
            Complete();
        else
            CreateRoom();
    }
}
