using Mercavia.Engine;

namespace Mercavia;

/// <summary>Joins a room by the id that players tell each other. One who comes back to a match tries several times.</summary>
/// <param name="roomId">Without its region.</param>
public sealed class JoinRoomCommand(IContext context, string roomId) : Command(context)
{
    /// <summary>Seconds between two attempts.</summary>
    const float INTERVAL = 1;

    Action? _onSuccess;
    Action<ConnectionReason>? _onFailure;
    Routine? _waiting;
    int _maxAttempts = 1;
    int _attemptNum;

    public static bool ShouldTryJoinAgain(ConnectionReason reason) =>
        reason
            is not (
                ConnectionReason.CrossPlatformPremission
                or ConnectionReason.InvitationExpired
                or ConnectionReason.RoomIsFull
                or ConnectionReason.NotInvited
            );

    public JoinRoomCommand OnSuccess(Action callback)
    {
        _onSuccess += callback;
        return this;
    }

    public JoinRoomCommand OnFailure(Action<ConnectionReason> callback)
    {
        _onFailure += callback;
        return this;
    }

    public JoinRoomCommand TryFor(int attempts)
    {
        _maxAttempts = Math.Max(1, attempts);
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        RoomManagement.JoinedRoom += OnJoined;
        RoomManagement.JoinRoomFailed += OnFailed;
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        Try();
    }

    protected override void OnDispose()
    {
        _waiting?.Stop();
        RoomManagement.JoinedRoom -= OnJoined;
        RoomManagement.JoinRoomFailed -= OnFailed;
        RealtimeMultiplayerBackend.Disconnected -= OnDisconnected;
    }

    void Try()
    {
        _attemptNum++;
        Log.Info($"{RealtimeMultiplayerBackend.CurrentRegionCode} TRY JOIN ROOM {roomId}, attempt {_attemptNum}");
        RoomManagement.JoinRoom(roomId);
    }

    void OnJoined()
    {
        OnDispose();
        _onSuccess?.Invoke();
        Complete();
    }

    void OnDisconnected() => End(ConnectionReason.PhotonDeclined);

    void OnFailed(ConnectionReason reason)
    {
        Log.Info($"TRY JOIN ROOM FAILED: {reason}");
        if (_attemptNum < _maxAttempts && ShouldTryJoinAgain(reason))
            _waiting = CoroutineManager.WaitForSeconds(INTERVAL, Try);
        else
            End(reason);
    }

    void End(ConnectionReason reason)
    {
        OnDispose();
        _onFailure?.Invoke(reason);
        Complete();
    }
}
