namespace Mercavia;

/// <summary>Base of the lobbies where a player finds others who play for the same.</summary>
public abstract class TableLobbyController<TLobbyModel, TLobbyView>(IContext context)
    : LobbyController<TLobbyModel, TLobbyView>(context),
        ITableLobby
    where TLobbyModel : TableLobbyModel
    where TLobbyView : LobbyView
{
    /// <summary>Others count on him as soon as the match is counted down to.</summary>
    public LocaleKey Farewell => LobbyModel.IsPlay && StartMatchTimerHandler.IsInitialized ? "lobby_dlg_leave_table" : default(LocaleKey);

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        base.Open(binder, request);
        LobbyModel.FailedJoinRoom += OnFailedJoinRoom;
        LobbyModel.Unseated += () => LobbyUIManager.TellNoSeat(Localization.GetRxLocale("lobby_txt_not_waited"));
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        AtClose(() => RealtimeMultiplayerBackend.Disconnected -= OnDisconnected);
    }

    protected override void GiveUp() => ScreenManager.Leave(LobbyModel.TogglePlay);

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindPawnSteps(step =>
        {
            _ = step > 0 ? CharacterIconIdProvider.GetNextIconId() : CharacterIconIdProvider.GetPrevIconId();
            Refresh();
        });

    /// <summary>The line is gone. Whoever has a seat to come back to is taken there.</summary>
    void OnDisconnected()
    {
        if (Variables.SavedRoomData == null)
            return;
        StartupManager.LeaveGame(GameState.Disconnected);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
        Close();
    }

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
}
