/*
 * Callbacks and the number of attempts are set before the command is executed. It then asks for
 * the room until it's let in or another attempt is pointless, calls either the success or the
 * failure callbacks, and completes.
 */
namespace Mercavia;

/// <summary>Joins a room by the id that players tell each other. One who comes back to a match tries several times.</summary>
/// <param name="roomId">Without its region.</param>
public sealed class JoinRoomCommand(IContext context, string roomId) : Command(context)
{
    /// <summary>Between two attempts.</summary>
    static readonly TimeSpan INTERVAL = TimeSpan.FromSeconds(1);

    readonly CancellationTokenSource _giveUp = new();
    Action? _onSuccess;
    Action<ConnectionReason>? _onFailure;
    int _maxAttempts = 1;

    /// <summary>
    /// These four reasons end the attempts at once; others, such as RoomDoesNotExist, allow
    /// another.
    /// </summary>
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
        // Zero or less still gives one attempt.
        _maxAttempts = Math.Max(1, attempts);
        return this;
    }

    protected override void OnDispose() => _giveUp.Cancel();

    protected override async void OnExecute(object?[] args)
    {
        for (int attempt = 1; ; attempt++)
        {
            Log.Info($"{RealtimeMultiplayerBackend.CurrentRegionCode} TRY JOIN ROOM {roomId}, attempt {attempt}");
            // No reason means that he is in the room.
            if (await RoomManagement.JoinRoom(roomId, _giveUp.Token) is not { } reason)
            {
                _onSuccess?.Invoke();
                break;
            }
            Log.Info($"TRY JOIN ROOM FAILED: {reason}");
            // After TryFor(3), two failures are only logged and the third is reported. A broken
            // line ends it sooner, whatever attempts are left.
            if (
                _giveUp.IsCancellationRequested
                || attempt >= _maxAttempts
                || !ShouldTryJoinAgain(reason)
                || !RealtimeMultiplayerBackend.IsConnected
            )
            {
                _onFailure?.Invoke(reason);
                break;
            }
            await Task.Delay(INTERVAL, World.Time);
        }
        // It comes after the callbacks, so whoever waits for completion finds the reason already
        // set.
        Complete();
    }
}
