using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads the player to where rooms are listed, in a region of his choice. Ends when he is there, however long that takes.</summary>
/// <param name="regionCode">Empty for the best one.</param>
/// <param name="forceDisconnect">Whether he leaves another region for it.</param>
public sealed class ConnectToMultiplayerBackendCommand(IContext context, string regionCode, bool forceDisconnect) : Command(context)
{
    /// <summary>Seconds in which he has to be out of an old room.</summary>
    const double TimeToLeaveRoom = 5;

    Action? _onFailure;
    Routine? _routine;

    bool IsElsewhere => RealtimeMultiplayerBackend.IsConnected && !RealtimeMultiplayerBackend.IsIn(regionCode);

    /// <summary>Also does something whenever an attempt fails.</summary>
    public ConnectToMultiplayerBackendCommand OnFailure(Action callback)
    {
        _onFailure += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        RealtimeMultiplayerBackend.FailedToConnectToBackend += Fail;
        RealtimeMultiplayerBackend.Disconnected += Fail;
        _routine = CoroutineManager.StartCoroutine(Run());
    }

    protected override void OnComplete() => Stop();

    protected override void OnDispose() => Stop();

    IEnumerator Run()
    {
        if (RealtimeMultiplayerBackend.IsInsideRoom)
        {
            RoomManagement.LeaveRoom();
            double due = World.Clock.RealTime + TimeToLeaveRoom;
            yield return Wait.Until(() => !RealtimeMultiplayerBackend.IsInsideRoom || World.Clock.RealTime > due);
        }
        if (RealtimeMultiplayerBackend.IsInsideRoom)
            Log.Error("ConnectToMultiplayerBackendCommand can't leave the room, disconnecting from photon");
        Log.Info(
            $"ConnectToMultiplayerBackendCommand::Initialize(). RegionCode: {regionCode}. Multiplayer backend region: {RealtimeMultiplayerBackend.CurrentRegionCode}"
        );
        // A client that was still connecting may arrive in another region first.
        for (int i = 0; i == 0 || i == 1 && IsElsewhere && forceDisconnect; i++)
        {
            if (RealtimeMultiplayerBackend.IsInsideRoom || IsElsewhere && forceDisconnect)
            {
                using var leaving = new DisconnectFromMultiplayerBackendCommand(Context);
                leaving.Execute();
                yield return Wait.Until(() => leaving.IsCompleted);
            }
            RealtimeMultiplayerBackend.Connect(regionCode);
            if (!RealtimeMultiplayerBackend.IsInsideLobby)
                yield return Wait.Until(() => RealtimeMultiplayerBackend.IsInsideLobby);
        }
        Complete();
    }

    void Fail() => _onFailure?.Invoke();

    void Stop()
    {
        RealtimeMultiplayerBackend.FailedToConnectToBackend -= Fail;
        RealtimeMultiplayerBackend.Disconnected -= Fail;
        _routine?.Stop();
    }
}
