namespace Mercavia;

/// <summary>Opens a table of the player's own.</summary>
/// <inheritdoc cref="BetCommand"/>
public class CreateRoomBetCommand(IContext context, GameModeSettings search, Action onJoined, Func<bool>? isStopped = null)
    : BetCommand(context, search, onJoined, isStopped)
{
    int _maxPlayers = search.League ? MatchmakingConst.PlayersInLeagueSoloGame : MatchmakingConst.MaxPlayersInGameRoom;

    public CreateRoomBetCommand WithMaxPlayers(int count)
    {
        _maxPlayers = count;
        return this;
    }

    protected override void OnReadyToStartSuccess() => CreateRoom();

    protected void CreateRoom()
    {
        RoomManagement.CreateRoomFailed += OnCreateFailed;
        if (!RoomManagement.CreateRoom("", CreateMatchingAndLobbyProperties(), _maxPlayers))
            Complete();
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        RoomManagement.CreateRoomFailed -= OnCreateFailed;
    }

    void OnCreateFailed(ConnectionReason reason)
    {
        Log.Info($"CREATE - {reason}");
        Complete();
    }
}
