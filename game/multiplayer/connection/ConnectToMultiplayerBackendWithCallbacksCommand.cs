namespace Mercavia;

/// <summary>Connects the player to the region of his choice, or gives up after a few attempts.</summary>
public sealed class ConnectToMultiplayerBackendWithCallbacksCommand(IContext context, PhotonPvpRegionSettingDef region) : Command(context)
{
    ConnectToMultiplayerBackendCommand? _connectCommand;
    Action? _onSuccess;
    Action? _onFailure;
    int _retryCount = 3;

    public ConnectToMultiplayerBackendWithCallbacksCommand OnSuccess(Action callback)
    {
        _onSuccess += callback;
        return this;
    }

    public ConnectToMultiplayerBackendWithCallbacksCommand OnFailure(Action callback)
    {
        _onFailure += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        _connectCommand = new ConnectToMultiplayerBackendCommand(Context, region.PhotonCode, forceDisconnect: true).OnFailure(OnFailed);
        _connectCommand.Done += (_, _) => End(_onSuccess);
        _connectCommand.Execute();
    }

    protected override void OnDispose() => _connectCommand?.Dispose();

    void OnFailed()
    {
        if (_retryCount-- > 0)
            return;
        _connectCommand!.Dispose();
        RealtimeMultiplayerBackend.Disconnect();
        End(_onFailure);
    }

    void End(Action? callbacks)
    {
        callbacks?.Invoke();
        Complete();
    }
}
