/*
 * Puts the solo lobby together from panels that share one model, and decides which of them are on
 * the screen. Panels and buttons move the model to another path state; the model raises
 * UserPathChanged, and OnUserPathChanged shows or hides each panel to match. Alongside this runs a
 * background update of the room list, started anew whenever the player needs a fresh choice. Open
 * must create the panels before it sets the first path state, because the handler uses them at
 * once.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The lobby where a player alone finds others to play with for chips.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndWithBetSolo)]
public sealed class SoloLobbyController(IContext context) : TableLobbyController<SoloLobbyModel, SoloLobbyView>(context)
{
    const string LOCALIZATION_KEY_NOT_ENOUGH_CHIPS = "lobby_txt_chips_not_enough_yourself";

    IScreenElement _ratings = null!,
        _existingRooms = null!,
        _gameMode = null!,
        _match = null!,
        _bets = null!,
        _return = null!;
    PlayersPanelController _players = null!;
    SoloLobbyPlayButtonPanelController _playButton = null!;
    /// <summary>
    /// Null until ListRooms first runs, hence the null checks where it is stopped.
    /// </summary>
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
        // Subscribed before the move to EnterLobbyScreen below, as that very event brings up the
        // first panels.
        model.UserPathChanged += OnUserPathChanged;
        // The model announces each changed bet or game mode through this event, so the prize
        // follows the choice without handlers of its own for them.
        model.RelatedRoomsDataUpdated += _ => ShowPrize();
        model.UserGoToPathState(UserPathState.EnterLobbyScreen);
        RealtimeMultiplayerBackend.Connected += OnConnected;
        AtClose(() => RealtimeMultiplayerBackend.Connected -= OnConnected);
        // Who got no seat chooses from what is there now.
        model.FailedJoinRoom += _ => ListRooms();
        Begin(binder, _playButton);
        ListRooms();
        AtClose(() => _backgroundUpdate?.Stop());
        // Hiding lets the panels drop their handlers on the model and their bindings, as the bet
        // panel does in AfterHide.
        AtClose(() =>
        {
            foreach (var panel in new[] { _ratings, _existingRooms, _gameMode, _match, _bets, _return, _players })
                panel.Hide();
        });
    }

    // It ends at each table.
    void ListRooms()
    {
        // Opening, a failed join and a return to the lobby connection all lead here. Without this
        // stop an earlier update could run on beside the new one, and nothing would hold it any
        // more to stop it.
        _backgroundUpdate?.Stop();
        _backgroundUpdate = CoroutineManager.StartCoroutine(
            RoomManagement.StartBackgroundUpdate(RoomManagement.BuildDefaultSqlFilter(addPlatformRestriction: true))
        );
    }

    void OnConnected(ConnectionStatus status)
    {
        if (status != ConnectionStatus.InLobby)
            return;
        ListRooms();
        // Nobody is expected any more at a table that the player has left.
        _players.Refresh();
    }

    protected override void ShowPlayers()
    {
        // At a table he wears the colour of his seat.
        if (LobbyModel.IsPlay && RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { } seat)
            LobbyView.ShowPlayer(this, seat, RoomSettings.GetColor(seat.SlotIndex));
        else
            LobbyView.ShowPlayer(this, RoomPlayerInfoProvider.GetPlayerInfo(RoomSettings.MyPlayerId, UserInfo.MasterId), PlayerColor.Blue);
        LobbyView.ShowAdvice(LobbyModel.Advice);
    }

    /// <summary>
    /// EnterLobbyScreen shows ratings and rooms; CreateNewRoom shows rooms, rules, bets and the way
    /// back; both waiting states show the match and the bets.
    /// </summary>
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
        _players.Reset();
        LobbyView.ShowChoice(!isWaiting);
        LobbyView.ShowSearch(isWaiting ? Locales.GameUI.LobbyTxtWaiting : default(Phrase));
        // The model sets CurrentPathState before it raises the event, so the prize is already
        // reckoned for the new state.
        ShowPrize();
    }

    /// <summary>What the next table brings, and for how many it is.</summary>
    void ShowPrize()
    {
        if (!IsActiveView)
            return;
        // At a table the stake stands beside it.
        int stake = LobbyModel.HasTable ? 0 : LobbyModel.NextStake,
            seats = LobbyModel.CountSeats(stake);
        // Only partners setting up a new table see one shared prize. With a stake of 1000 they see
        // 2000; without teams and with four seats the two amounts are 2000 and 4000.
        bool isShared = LobbyModel is { CurrentPathState: UserPathState.CreateNewRoom, TeamMode: true };
        LobbyView.ShowPrize(isShared ? stake * 2 : new Stakes(stake * 2, stake * seats), isShared);
        _players.Seats = seats;
    }

    static void Show(IScreenElement panel, SceneObject placeholder, bool isShown)
    {
        placeholder.Active = isShown;
        if (isShown)
            panel.Show();
        else
            panel.Hide();
    }

    protected override void OnInsufficientFunds()
    {
        Log.Info("OnInsufficientFunds");
        // Whoever came for somebody's table has no other business here.
        var refusal = LobbyParams.IsSlave ? ButtonCommands.MainMenu : ButtonCommands.CancelOpenChipsStore;
        LobbyUIManager.Tell(this.CreateChipsDialog(LOCALIZATION_KEY_NOT_ENOUGH_CHIPS, refusal));
    }

    /// <summary>Back leads first from a table that isn't open yet to those of others.</summary>
    public override int InputOrder => IsNewTable ? 1 : base.InputOrder;

    /// <summary>
    /// Does the same as the back button of the return panel while a new table is set up; otherwise
    /// the base decides.
    /// </summary>
    public override void Escape()
    {
        if (IsNewTable)
            LobbyModel.UserGoToPathState(UserPathState.EnterLobbyScreen);
        else
            base.Escape();
    }

    /// <summary>
    /// Visibility is asked first, so the path state of the model isn't read while the lobby is out
    /// of sight.
    /// </summary>
    bool IsNewTable => IsVisible && LobbyModel.CurrentPathState == UserPathState.CreateNewRoom;
}
