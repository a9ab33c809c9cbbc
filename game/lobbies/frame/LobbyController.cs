using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of the windows in which players meet for a match: a model that lives as long as the program, and a view for each opening. The lobby
/// subscribes to its model whenever it opens; when it closes, the model forgets all who listened.
/// </summary>
public abstract class LobbyController<TLobbyModel, TLobbyView> : RequestWindow<LobbyParams>
    where TLobbyModel : LobbyModel
    where TLobbyView : LobbyView
{
    protected LobbyController(IContext context)
        : base(context) => LobbyModel = CreateModel();

    protected TLobbyModel LobbyModel { get; }

    protected TLobbyView LobbyView { get; private set; } = null!;

    protected LobbyParams LobbyParams { get; private set; } = null!;

    protected RoomSettings RoomSettings => LobbyParams.RoomSettings;

    protected virtual string GetViewAssetName => typeof(TLobbyView).Name;

    protected abstract TLobbyModel CreateModel();

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        LobbyParams = request;
        LobbyView = CreateView<TLobbyView>(binder, GetViewAssetName, GUILayer.Windows, bindActions: false);
    }

    protected override void OnClose() => LobbyModel.Release();

    /// <summary>Does what the large button does.</summary>
    protected virtual void Play() { }

    protected virtual void GiveUp() => Play();

    /// <summary>He looks for others, and may still give that up.</summary>
    bool CanGiveUp => IsVisible && LobbyModel is { IsPlay: true, CurrentState: PlayButtonState.Cancel };

    /// <summary>Back gives up the search first, and then the lobby.</summary>
    public override int InputOrder => CanGiveUp ? 1 : base.InputOrder;

    public override void Escape()
    {
        if (CanGiveUp)
            GiveUp();
        // While a match is counted down to, nobody leaves by a slip of the hand.
        else if (!StartMatchTimerHandler.IsInitialized)
            base.Escape();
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
        if (!IsActiveView)
            return;
        LobbyView.AreAllHere = RoomManagement.CurrentRoom is { } room && room.PlayerCount >= room.MaxPlayers;
        LobbyView.ShowCountdown(isVisible, seconds);
    }
}
