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
    RestoreBackendConnectionCommand? _connecting;

    /// <summary>The service has answered, and opened none.</summary>
    public bool IsRefused { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        RoomManagement.CreateRoomFailed += OnRefused;
        RoomManagement.JoinedRoom += Complete;
        // The answer went down with the line.
        RealtimeMultiplayerBackend.Disconnected += Restore;
        Try();
    }

    protected override void OnComplete() => Stop();

    protected override void OnDispose() => Stop();

    void Try()
    {
        if (!RoomManagement.CreateRoom(name, mode.ToTable(), maxPlayers))
            OnFailed(ConnectionReason.PhotonDeclined);
    }

    void OnRefused(ConnectionReason reason)
    {
        IsRefused = true;
        OnFailed(reason);
    }

    void OnFailed(ConnectionReason reason)
    {
        PhotonLogger.Log<CreateRoomCommand>("CREATE ROOM FAILED . TRY AGAIN");
        if (RealtimeMultiplayerBackend.IsConnected)
        {
            _waiting = CoroutineManager.WaitForSeconds((float)Timeout, Try);
            return;
        }
        Restore();
    }

    void Restore()
    {
        if (_connecting is { IsCompleted: false })
            return;
        _connecting = new RestoreBackendConnectionCommand(Context, PvpRegionSettingProvider.SelectedRegionSettingDef?.PhotonCode ?? "");
        _connecting.Done += (_, _) =>
        {
            if (_connecting.IsCancelled)
                StartupManager.LeaveGame(GameState.MainMenu);
            else
                Try();
        };
        _connecting.Execute();
    }

    void Stop()
    {
        RoomManagement.CreateRoomFailed -= OnRefused;
        RoomManagement.JoinedRoom -= Complete;
        RealtimeMultiplayerBackend.Disconnected -= Restore;
        _waiting?.Stop();
        _connecting?.Dispose();
    }
}
