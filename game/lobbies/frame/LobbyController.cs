using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of the windows in which players meet for a match: a model that lives as long as the program, and a view for each opening. The lobby
/// subscribes to its model in <see cref="Window{TWindow}.Initialize"/> and releases it in <see cref="Window{TWindow}.OnClose"/>: that forgets
/// all who listened.
/// </summary>
public abstract class LobbyController<TLobbyModel, TLobbyView> : Window<LogicAtomWindowLobby>
    where TLobbyModel : LobbyModel
    where TLobbyView : LobbyView
{
    LobbyParams? _lobbyParams;

    protected LobbyController(IContext context)
        : base(context) => LobbyModel = CreateModel();

    protected TLobbyModel LobbyModel { get; }

    protected TLobbyView LobbyView { get; private set; } = null!;

    protected LobbyParams LobbyParams => _lobbyParams ??= CreateParams();

    protected RoomSettings RoomSettings => LobbyParams.RoomSettings;

    protected virtual string GetViewAssetName => typeof(TLobbyView).Name;

    protected abstract TLobbyModel CreateModel();

    /// <param name="args">The <see cref="LobbyParams"/>; without any the last ones hold.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        if (args.Length > 0)
            _lobbyParams = (LobbyParams?)args[0];
        LobbyView = CreateView<TLobbyView>(binder, GetViewAssetName, GUILayer.Windows, bindActions: false);
    }

    LobbyParams CreateParams()
    {
        Log.Warning("LobbyParams is null. Creating lobby params");
        var room = StartupManager.CurrentRoomSettings ?? throw new InvalidOperationException("There is no room to open a lobby for");
        return new LobbyParams(room, !room.IsMaster);
    }

    /// <summary>The line is gone. Whoever has a seat to come back to is taken there.</summary>
    protected void OnDisconnected()
    {
        if (Variables.SavedRoomData == null)
            return;
        StartupManager.LeaveGame(GameState.Disconnected);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
        Close();
    }

    /// <summary>No match came of it: the lobby, which had made way for it, is there again.</summary>
    protected void OnStartFailed(StartFailedReason reason)
    {
        if (IsActiveView)
            LobbyView.Show();
    }

    protected void OnCountdownChanged(bool isVisible, double seconds)
    {
        if (IsActiveView)
            LobbyView.ShowCountdown(isVisible, seconds);
    }
}
