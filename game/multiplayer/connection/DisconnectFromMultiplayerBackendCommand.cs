/*
 * Asks the backend to disconnect and then watches IsConnected, so it also completes when there was
 * no connection. Disposing ends only the wait.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Ends when the player is connected no more.</summary>
public sealed class DisconnectFromMultiplayerBackendCommand(IContext context) : Command(context)
{
    Routine? _routine;

    protected override void OnExecute(object?[] args)
    {
        RealtimeMultiplayerBackend.Disconnect();
        _routine = CoroutineManager.WaitWhile(() => RealtimeMultiplayerBackend.IsConnected, Complete);
    }

    protected override void OnDispose() => _routine?.Stop();
}
