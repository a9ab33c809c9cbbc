using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows a private table as it stands, and lets its host fill it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndWithoutBet)]
public sealed class NoBetLobbyController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    const string LOCALIZATION_ADD_PLAYERS = "lobby_txt_add_players",
        LOCALIZATION_KEY_BUTTON_OK = "gui_btn_ok";

    readonly NoBetLobbyModel _model = new(context);
    NoBetLobbyView _view = null!;
    bool _isVisibleTableId;

    RoomSettings Room => _model.Room;

    /// <param name="args">The <see cref="LobbyParams"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _model.Initialize((LobbyParams)args[0]!);
        _view = CreateView<NoBetLobbyView>(binder, WindowNames.NoBetLobbyView, GUILayer.Windows);
        _view.Quick.Changed.Set(isOn => _model.SetTimeMode(isOn ? GameTimeMode.QuickGame : GameTimeMode.NormalGame));
        _view.Boosters.Changed.Set(_model.SetBoosters);
        _view.Teams.Changed.Set(_ => _model.ChangeTeamMode());
        _model.StateChanged += OnStateChanged;
        _model.Changed += Refresh;
        _model.StartFailed += OnStartFailed;
        _model.Closed += OnTableClosed;
        _isVisibleTableId = false;
        _view.SetTableId("");
        Refresh();
        OnStateChanged();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndDummyNoBetPlayButton, () => _model.Play());
        binder.BindAction(EventSource.PanelSelectMapButton, ChooseMap);
        binder.BindAction(EventSource.WndDummyNoBetPanelTableIdHideButton, () => _view.ShowTableId(_isVisibleTableId = !_isVisibleTableId));
        for (int slot = 0; slot < NoBetLobbyView.SLOTS_COUNT; slot++)
        {
            int place = slot;
            binder.BindAction(EventSource.WndDummyNoBetAiLevelBtn, () => _model.CreateBot(place), slot);
            binder.BindAction(EventSource.WndDummyNoBetHotSeatBtn, () => _model.CreateHotSeat(place), slot);
            binder.BindAction(EventSource.WndDummyPlayerPanelKickBtn, () => _model.KickPlayer(place), slot);
            binder.BindAction(EventSource.WndDummyNoBetToMyTeamBtn, () => _model.ToMyTeam(place), slot);
        }
    }

    void ChooseMap() => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndMapSelection, (Action<IMapDefinition>)_model.ChangeMap);

    void OnStateChanged() => _view.SetPlayButton(_model.CurrentState);

    void Refresh()
    {
        if (!IsActiveView)
            return;
        var mode = Room.GameModeSettings;
        var map = mode.MapSettings.Definition;
        _view.SetRules(map?.LockitKeyName ?? default, map == null ? null : World.Assets.Load<Sprite>(map.PreviewPath), mode, Room.IsMaster);
        for (int slot = 0; slot < _view.Seats.Count; slot++)
        {
            var (view, color) = (_view.Seats[slot], Room.GetColor(slot));
            if (Room.RoomPlayersSettings.GetRoomPlayerInfo(slot) is not { } seat)
            {
                view.ShowFree(Room.IsMaster);
                continue;
            }
            bool isMaster = seat.Id == Room.MasterPlayerId;
            view.Show(
                seat,
                color,
                isMaster,
                canKick: Room.IsMaster && !isMaster,
                canTeamUp: Room.IsMaster && !isMaster && mode.ModeTwoWithTwo && slot > 1,
                () => CharactersViewProvider.CreateUiCharacterView(seat.IconId, color, UISource.None)
            );
        }
    }

    void OnStartFailed(StartFailedReason reason)
    {
        if (reason == StartFailedReason.NotEnoughPlayers)
            LobbyUIManager.ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData().WithDescription(LOCALIZATION_ADD_PLAYERS).WithButton(LOCALIZATION_KEY_BUTTON_OK, ButtonCommands.Close)
            );
    }

    void OnTableClosed() => Close(WindowResult.Back);

    protected override void OnClose()
    {
        _model.StateChanged -= OnStateChanged;
        _model.Changed -= Refresh;
        _model.StartFailed -= OnStartFailed;
        _model.Closed -= OnTableClosed;
        _model.Release();
    }
}
