using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The lobby where a player alone finds others to play with for chips.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndWithBetSolo)]
public sealed class SoloLobbyController(IContext context) : LobbyController<SoloLobbyModel, SoloLobbyView>(context)
{
    const string LOCALIZATION_KEY_NOT_ENOUGH_CHIPS = "lobby_txt_chips_not_enough_yourself";

    IScreenElement _ratings = null!,
        _existingRooms = null!,
        _gameMode = null!,
        _match = null!,
        _bets = null!,
        _return = null!,
        _players = null!;
    SoloLobbyPlayButtonPanelController _playButton = null!;
    Routine? _backgroundUpdate;

    protected override SoloLobbyModel CreateModel() => new(Context);

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        base.Open(binder, request);
        // Whoever was led to somebody's table sits there already.
        if (!LobbyParams.IsSlave && RoomManagement.CurrentRoom != null)
            RoomManagement.LeaveRoom();
        var (model, view) = (LobbyModel, LobbyView);
        _ratings = new PlayerRatingController(binder, view.RatingPlaceholder, Context);
        _existingRooms = new ExistingRoomsController(model, binder, view.ExistingRoomsPlaceholder, Context);
        _gameMode = new GameModePanelController(model, binder, view.GameModePanelPlaceholder, Context);
        _match = new MatchPanelController(model, binder, view.MatchPlaceholder, Context);
        _bets = new SoloBetPanelController(model, binder, view.BetGroupPlaceholder, Context);
        _return = new ReturnPanelController(model, binder, view.ReturnPanelPlaceholder, Context);
        _players = new PlayersPanelController(model, RoomSettings, binder, view.PlayersPanelPlaceholder, Context);
        _playButton = new SoloLobbyPlayButtonPanelController(model, binder, view.PlayButtonPanelPlaceholder, Context);
        view.Offer.Follow(this, PlacingID.SoloLobby);
        Listen();
        model.UserGoToPathState(UserPathState.EnterLobbyScreen);
        _playButton.Show();
        model.Initialize(LobbyParams);
        OnBindAction(binder);
        UpdatePlayerView();
        ListRooms();
        RealtimeMultiplayerBackend.StartMaintainConnectionRoutine();
        AtClose(RealtimeMultiplayerBackend.StopMaintainConnectionRoutine);
        AtClose(() => _backgroundUpdate?.Stop());
        AtClose(() =>
        {
            foreach (var panel in new[] { _ratings, _existingRooms, _gameMode, _match, _bets, _return, _players, _playButton })
                panel.Hide();
        });
    }

    // It ends at each table.
    void ListRooms()
    {
        _backgroundUpdate?.Stop();
        _backgroundUpdate = CoroutineManager.StartCoroutine(
            RoomManagement.StartBackgroundUpdate(RoomManagement.BuildDefaultSqlFilter(addPlatformRestriction: true))
        );
    }

    void OnConnected(ConnectionStatus status)
    {
        if (status == ConnectionStatus.InLobby)
            ListRooms();
    }

    void Listen()
    {
        LobbyModel.CountdownChanged += OnCountdownChanged;
        LobbyModel.InsufficientFunds += OnInsufficientFunds;
        LobbyModel.StartFailed += OnStartFailed;
        LobbyModel.UserPathChanged += OnUserPathChanged;
        LobbyModel.FailedJoinRoom += OnFailedJoinRoom;
        LobbyModel.PlayersChanged += OnPlayersChanged;
        LobbyModel.ReadyChanged += UpdatePlayerView;
        RealtimeMultiplayerBackend.Connected += OnConnected;
        AtClose(() => RealtimeMultiplayerBackend.Connected -= OnConnected);
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        AtClose(() => RealtimeMultiplayerBackend.Disconnected -= OnDisconnected);
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindPawnSteps(step =>
        {
            _ = step > 0 ? CharacterIconIdProvider.GetNextIconId() : CharacterIconIdProvider.GetPrevIconId();
            UpdatePlayerView();
        });

    void OnPlayersChanged(IReadOnlyList<RoomPlayerInfo> seats) => UpdatePlayerView();

    void UpdatePlayerView()
    {
        if (!IsActiveView)
            return;
        // At a table he wears the colour of his seat.
        var color =
            LobbyModel.IsPlay && RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { } seat
                ? RoomSettings.GetColor(seat.SlotIndex)
                : PlayerColor.Blue;
        string icon = CharacterIconIdProvider.GetCurrentIconId();
        LobbyView.ShowPlayer(UserInfo.Name, icon, color, () => CharactersViewProvider.CreateUiCharacterView(icon, color, UISource.None));
    }

    void OnUserPathChanged(UserPathState state)
    {
        bool isWaiting = state is UserPathState.WaitingStartGame or UserPathState.FastLaunch,
            isNew = state == UserPathState.CreateNewRoom;
        Show(_ratings, LobbyView.RatingPlaceholder, !isWaiting && !isNew);
        Show(_existingRooms, LobbyView.ExistingRoomsPlaceholder, !isWaiting);
        Show(_gameMode, LobbyView.GameModePanelPlaceholder, isNew);
        Show(_match, LobbyView.MatchPlaceholder, isWaiting);
        Show(_bets, LobbyView.BetGroupPlaceholder, isWaiting || isNew);
        Show(_return, LobbyView.ReturnPanelPlaceholder, isNew);
        Show(_players, LobbyView.PlayersPanelPlaceholder, isWaiting);
        LobbyView.ShowSelectPawnButtons(!isWaiting);
        LobbyView.ShowSearch(isWaiting ? Locales.GameUI.LobbyTxtWaiting : default(Phrase));
    }

    static void Show(IScreenElement panel, SceneObject placeholder, bool isShown)
    {
        placeholder.Active = isShown;
        if (isShown)
            panel.Show();
        else
            panel.Hide();
    }

    void OnInsufficientFunds()
    {
        Log.Info("OnInsufficientFunds");
        // Whoever came for somebody's table has no other business here.
        var refusal = LobbyParams.IsSlave ? ButtonCommands.MainMenu : ButtonCommands.CancelOpenChipsStore;
        LobbyUIManager.Tell(ChipsDialog.Create(LobbyUIManager, LOCALIZATION_KEY_NOT_ENOUGH_CHIPS, refusal));
    }

    void OnFailedJoinRoom()
    {
        if (RealtimeMultiplayerBackend.IsConnected)
            LobbyUIManager.TellNoSeat(Locales.GameUI.LobbyTxtLaunchError);
        else
            LobbyUIManager.TellNoServer();
    }

    /// <summary>Back leads first from a table that isn't open yet to those of others.</summary>
    public override int InputOrder => IsNewTable ? 1 : base.InputOrder;

    public override void Escape()
    {
        if (IsNewTable)
            LobbyModel.UserGoToPathState(UserPathState.EnterLobbyScreen);
        else
            base.Escape();
    }

    bool IsNewTable => IsVisible && LobbyModel.CurrentPathState == UserPathState.CreateNewRoom;

    public override void Close(WindowResult result = WindowResult.Undefined)
    {
        base.Close(result);
        if (result == WindowResult.Back)
            StartupManager.ForgetCurrentRoom();
    }
}
