/*
 * Puts a bound on ConnectToMultiplayerBackendCommand, which by itself goes on through failures,
 * and turns its end into success or failure.
 */
namespace Mercavia;

/// <summary>Connects the player to the region of his choice, or gives up after a few attempts.</summary>
public sealed class ConnectToMultiplayerBackendWithCallbacksCommand(IContext context, PhotonPvpRegionSettingDef region)
    : OutcomeCommand<ConnectToMultiplayerBackendWithCallbacksCommand>(context)
{
    ConnectToMultiplayerBackendCommand? _connectCommand;
    int _retryCount = 3;

    protected override void OnExecute(object?[] args)
    {
        _connectCommand = new ConnectToMultiplayerBackendCommand(Context, region.PhotonCode, forceDisconnect: true).OnFailure(OnFailed);
        _connectCommand.Done += (_, _) => Succeed();
        _connectCommand.Execute();
    }

    protected override void OnDispose() => _connectCommand?.Dispose();

    void OnFailed()
    {
        // Starting from 3, the first three failures are let pass and the fourth gives up.
        if (_retryCount-- > 0)
            return;
        // Disposing first unhooks OnFailed, so a Disconnected event raised by the disconnect can't
        // lead back here.
        _connectCommand!.Dispose();
        RealtimeMultiplayerBackend.Disconnect();
        Fail();
    }
}
