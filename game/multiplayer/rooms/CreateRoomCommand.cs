using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes a room for the player. Ends when he is in it; until then it tries again and again.</summary>
/// <param name="mode">Read anew with each try.</param>
/// <param name="name">Empty for a new one.</param>
public sealed class CreateRoomCommand(IContext context, GameModeSettings mode, int maxPlayers, string name = "") : Command(context)
{
    /// <summary>Seconds between two tries.</summary>
    const double Timeout = 1;

    Routine? _waiting;
    Command? _connecting;

    protected override void OnExecute(object?[] args)
    {
        RoomManagement.CreateRoomFailed += OnFailed;
        RoomManagement.JoinedRoom += Complete;
        Try();
    }

    protected override void OnComplete() => Stop();

    protected override void OnDispose() => Stop();

    void Try()
    {
        if (!RoomManagement.CreateRoom(name, mode.ToTable(), maxPlayers))
            OnFailed(ConnectionReason.PhotonDeclined);
    }

    void OnFailed(ConnectionReason reason)
    {
        PhotonLogger.Log<CreateRoomCommand>("CREATE ROOM FAILED . TRY AGAIN");
        if (RealtimeMultiplayerBackend.IsConnected)
        {
            _waiting = CoroutineManager.WaitForSeconds((float)Timeout, Try);
            return;
        }
        string region = PvpRegionSettingProvider.SelectedRegionSettingDef?.PhotonCode ?? "";
        _connecting = new ConnectToMultiplayerBackendCommand(Context, region, forceDisconnect: false);
        _connecting.Done += (_, _) => Try();
        _connecting.Execute();
    }

    void Stop()
    {
        RoomManagement.CreateRoomFailed -= OnFailed;
        RoomManagement.JoinedRoom -= Complete;
        _waiting?.Stop();
        _connecting?.Dispose();
    }
}
