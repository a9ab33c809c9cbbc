namespace Mercavia;

/// <summary>Joins one certain table.</summary>
/// <inheritdoc cref="BetCommand"/>
/// <param name="onFailed">Hears why he has no seat there.</param>
public sealed class JoinRoomBetCommand(
    IContext context,
    string roomName,
    GameModeSettings search,
    Action<ConnectionReason> onFailed,
    CancellationToken giveUp
) : BetCommand(context, search, giveUp)
{
    protected override async Task OnReadyToStartSuccess()
    {
        Log.Info("JOIN ROOM NAME=" + roomName);
        if (await RoomManagement.JoinRoom(roomName, GiveUp) is not { } reason)
            return;
        // The service may have brought those who sat there to others who wait for the same.
        bool mayBeElsewhere = reason == ConnectionReason.RoomDoesNotExist;
        if (!mayBeElsewhere || await RoomManagement.JoinRandomRoom(CreateMatchingAndLobbyProperties(), GiveUp) != null)
            onFailed(reason);
    }
}
