using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of the lobbies where a player finds others who play for the same. They make their panels when they open, and call <see cref="Begin"/>
/// then.
/// </summary>
public abstract class TableLobbyController<TLobbyModel, TLobbyView>(IContext context)
    : LobbyController<TLobbyModel, TLobbyView>(context),
        ITableLobby
    where TLobbyModel : TableLobbyModel
    where TLobbyView : LobbyView
{
    /// <summary>Others count on him as soon as the match is counted down to.</summary>
    public LocaleKey Farewell => LobbyModel.IsPlay && StartMatchTimerHandler.IsInitialized ? "lobby_dlg_leave_table" : default(LocaleKey);

    protected override void GiveUp() => ScreenManager.Leave(Play);

    /// <summary>Lets the player look for a table, or shows the one where he sits.</summary>
    protected void Begin(IUIBinder binder, IScreenElement playButton)
    {
        LobbyModel.CountdownChanged += OnCountdownChanged;
        LobbyModel.InsufficientFunds += OnInsufficientFunds;
        LobbyModel.StartFailed += OnStartFailed;
        LobbyModel.FailedJoinRoom += OnFailedJoinRoom;
        LobbyModel.SentHome += () => LobbyUIManager.TellNoSeat(Localization.GetRxLocale("lobby_txt_not_waited"));
        LobbyModel.PlayersChanged += _ => Refresh();
        LobbyModel.ReadyChanged += Refresh;
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        AtClose(() => RealtimeMultiplayerBackend.Disconnected -= OnDisconnected);
        playButton.Show();
        AtClose(playButton.Hide);
        LobbyModel.Initialize(LobbyParams);
        OnBindAction(binder);
        Refresh();
        RealtimeMultiplayerBackend.StartMaintainConnectionRoutine();
        AtClose(RealtimeMultiplayerBackend.StopMaintainConnectionRoutine);
    }

    /// <summary>The player himself, and who sits at his table.</summary>
    protected abstract void ShowPlayers();

    /// <summary>He can't pay what a match costs.</summary>
    protected abstract void OnInsufficientFunds();

    void Refresh()
    {
        if (IsActiveView)
            ShowPlayers();
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindPawnSteps(step =>
        {
            _ = step > 0 ? CharacterIconIdProvider.GetNextIconId() : CharacterIconIdProvider.GetPrevIconId();
            Refresh();
        });

    protected override void Play() => LobbyModel.Play();

    void OnFailedJoinRoom(ConnectionReason reason) =>
        _ = reason switch
        {
            // Somebody has just sat down who plays with his own platform only.
            ConnectionReason.RoomIsFull or ConnectionReason.CrossPlatformPremission => LobbyUIManager.TellNoSeat(
                Locales.GameUI.LobbyTxtLaunchError
            ),
            ConnectionReason.RoomDoesNotExist => LobbyUIManager.TellNoSeat(Localization.GetRxLocale("feedback_txt_invite_table_closed")),
            ConnectionReason.PhotonDeclined => LobbyUIManager.TellNoServer(),
            _ => LobbyUIManager.SomethingWentWrong(),
        };

    public override void Close(WindowResult result = WindowResult.Undefined)
    {
        base.Close(result);
        if (result == WindowResult.Back)
            StartupManager.ForgetCurrentRoom();
    }
}
