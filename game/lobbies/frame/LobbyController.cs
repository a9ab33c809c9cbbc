namespace Mercavia;

/// <summary>
/// Base of the windows in which players meet for a match that costs something: a model and a view, both made anew for each opening. They make their panels
/// when they open, and call <see cref="Begin"/> then.
/// </summary>
public abstract class LobbyController<TLobbyModel, TLobbyView>(IContext context) : RequestWindow<LobbyParams>(context)
    where TLobbyModel : StakeLobbyModel
    where TLobbyView : LobbyView
{
    protected TLobbyModel LobbyModel { get; private set; } = null!;

    protected TLobbyView LobbyView { get; private set; } = null!;

    protected LobbyParams LobbyParams { get; private set; } = null!;

    protected RoomSettings RoomSettings => LobbyParams.RoomSettings;

    protected virtual string GetViewAssetName => typeof(TLobbyView).Name;

    protected abstract TLobbyModel CreateModel();

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        (LobbyParams, LobbyModel) = (request, CreateModel());
        LobbyView = CreateView<TLobbyView>(binder, GetViewAssetName, GUILayer.Windows, bindActions: false);
    }

    /// <summary>Shows the table where the player sits, or lets him look for one.</summary>
    protected void Begin(IUIBinder binder, IScreenElement playButton)
    {
        LobbyModel.CountdownChanged += OnCountdownChanged;
        LobbyModel.InsufficientFunds += OnInsufficientFunds;
        LobbyModel.StartFailed += OnStartFailed;
        LobbyModel.PlayersChanged += _ => Refresh();
        LobbyModel.ReadyChanged += Refresh;
        playButton.Show();
        AtClose(playButton.Hide);
        LobbyModel.Initialize(LobbyParams);
        OnBindAction(binder);
        Refresh();
        FriendsManager.PlayfabFriendStatusProvider.Updated += Refresh;
        AtClose(() => FriendsManager.PlayfabFriendStatusProvider.Updated -= Refresh);
        RealtimeMultiplayerBackend.StartMaintainConnectionRoutine();
        AtClose(RealtimeMultiplayerBackend.StopMaintainConnectionRoutine);
    }

    /// <summary>The player himself, and who sits at his table.</summary>
    protected abstract void ShowPlayers();

    /// <summary>He can't pay what a match costs.</summary>
    protected abstract void OnInsufficientFunds();

    protected void Refresh()
    {
        if (IsActiveView)
            ShowPlayers();
    }

    protected override void OnClose() => LobbyModel.Release();

    protected virtual void GiveUp() => LobbyModel.TogglePlay();

    /// <inheritdoc cref="ITableLobby.HasStake"/>
    public bool HasStake => LobbyModel.CurrentState == PlayButtonState.BlockCancel;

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

    /// <summary>No match came of it: the lobby, which had made way for it, is there again.</summary>
    void OnStartFailed(StartFailedReason reason)
    {
        if (IsActiveView)
            LobbyView.Show();
    }

    void OnCountdownChanged(bool isVisible, double seconds)
    {
        if (!IsActiveView)
            return;
        LobbyView.AreAllHere = RoomManagement.CurrentRoom is { } room && room.PlayerCount >= room.MaxPlayers;
        LobbyView.ShowCountdown(isVisible, seconds);
    }
}
