using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Brings the connection back that a player needs for his match. When that takes long he may give up. Ends when he is connected, or has
/// given up.
/// </summary>
/// <param name="regionCode">Empty for the best one.</param>
public sealed class RestoreBackendConnectionCommand(IContext context, string regionCode) : Command(context)
{
    /// <summary>Seconds before he is asked.</summary>
    const float PLAYER_RECONNECT_TIME = 10;

    ConnectToMultiplayerBackendCommand? _connection;
    Routine? _waiting;
    IWindow<LogicAtomWindowLobby>? _question;
    Action? _onCancel;

    /// <summary>Also does something when he gives up.</summary>
    public RestoreBackendConnectionCommand OnCancel(Action action)
    {
        _onCancel += action;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        _connection = new ConnectToMultiplayerBackendCommand(Context, regionCode, forceDisconnect: false);
        _connection.Done += (_, _) => OnConnected();
        _connection.Execute();
        if (!IsCompleted)
            AskLater();
    }

    protected override void OnComplete() => Stop();

    protected override void OnDispose() => Stop();

    void AskLater() => _waiting = CoroutineManager.WaitForSeconds(PLAYER_RECONNECT_TIME, Ask);

    void Ask()
    {
        _question = LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData()
                .WithTitle("disconnect_txt_header")
                .WithDescription("disconnect_txt_message")
                .WithButton("disconnect_btn_reconnect", ButtonCommands.Confirm)
                .WithButton("disconnect_btn_exit", ButtonCommands.Close)
        );
        if (_question == null)
            AskLater();
        else
            _question.OnAfterClosed(OnAnswered);
    }

    void OnAnswered(WindowResult result)
    {
        _question = null;
        if (IsCompleted)
            return;
        if (result == WindowResult.Yes)
        {
            AskLater();
            return;
        }
        RealtimeMultiplayerBackend.Disconnect();
        _onCancel?.Invoke();
        Complete();
    }

    void OnConnected()
    {
        if (_question == null)
        {
            Complete();
            return;
        }
        // What follows may open windows of its own.
        _question.OnAfterClosed(_ => Complete());
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndModalDialog, WindowResult.Undefined);
    }

    void Stop()
    {
        _waiting?.Stop();
        _connection?.Dispose();
    }
}
