/*
 * Runs the window of a private table: button presses go to a NoBetLobbyModel, and a NoBetLobbyView
 * is drawn from the room's settings. Open builds both, subscribes to the model, the gamepads and
 * the game loop, then draws once itself. After that a press changes the room through the model,
 * whose events lead back to Refresh for seats, rules and map, or to OnStateChanged for the play
 * button and what may be pressed. Changes of gamepad call Refresh directly. What is offered
 * depends on who leads the room, so OnLeadChanged runs both again.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows a private table as it stands, and lets its host fill it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndWithoutBet)]
public sealed class NoBetLobbyController(IContext context) : RequestWindow<LobbyParams>(context), ITableLobby
{
    NoBetLobbyModel _model = null!;
    NoBetLobbyView _view = null!;
    (string? Board, Sprite? Picture) _made;

    /// <summary>
    /// Goes through _model, so it can be used only once Open has created and initialized that.
    /// </summary>
    RoomSettings RoomSettings => _model.RoomSettings;

    public LocaleKey Farewell => RoomSettings.GetFarewell();

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        _model = new NoBetLobbyModel(Context);
        _model.Initialize(request);
        _view = CreateView<NoBetLobbyView>(binder, WindowNames.NoBetLobbyView, GUILayer.Windows);
        // The handlers are attached after Initialize, so nothing it raises, such as the button's
        // first state, is heard here. The calls of Refresh and OnStateChanged further down make up
        // for that.
        _model.StateChanged += OnStateChanged;
        _model.RoomPropertiesChanged += Refresh;
        _model.StartFailed += OnStartFailed;
        _model.MatchChanged += () => AtClose(LobbyUIManager.TellWhatComesFirst(Localization.GetRxLocale("lobby_txt_changed")!));
        _model.Closed += OnTableClosed;
        _model.LeadChanged += OnLeadChanged;
        // This event and the next don't belong to the window, so each subscription is paired with
        // its removal at closing. Without that a closed window would still be called.
        InputModule.GamepadConnectedCountChangeEvent += Refresh;
        AtClose(() => InputModule.GamepadConnectedCountChangeEvent -= Refresh);
        InputModule.PlayersInputAssociation.RoomAssociationUpdated += Refresh;
        AtClose(() => InputModule.PlayersInputAssociation.RoomAssociationUpdated -= Refresh);
        // A gamepad counts as a new player's only if it isn't the main one and a seat can be had.
        // If the main index is -1, Math.Max makes it 0: gamepad 0 is refused then, while gamepad 1
        // may join.
        InputModule.PlayersInputAssociation.IsForNewPlayer = pad =>
            pad != Math.Max(0, InputModule.GetMainControllerIndex()) && CanSeatGuest;
        AtClose(() => InputModule.PlayersInputAssociation.IsForNewPlayer = null);
        AtClose(() =>
        {
            // Else they all go on to the match.
            if (StartupManager.GamePlayManager == null)
                InputModule.PlayersInputAssociation.ForgetGuests();
        });
        GameLoop.Tick += OnTick;
        AtClose(() => GameLoop.Tick -= OnTick);
        Refresh();
        OnStateChanged();
        ShowFriends();
        if (request.AwaitsServer)
            AtClose(CoroutineManager.StartCoroutine(AwaitServer()).Stop);
        AtClose(() => LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndSocialPanel, WindowResult.Back));
        // A host whose first selected map is a custom one brings it to the table at once. This
        // comes last because the change is shown through the events attached above.
        if (
            RoomSettings.IsMaster
            && MapProvider.GetDefinition(SelectedMapProvider.Selection.FirstOrDefault()) is CustomMapDefinitionBase own
        )
            ChangeMap(own);
    }

    protected override void OnClose() => _model.Release();

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndDummyNoBetPlayButton, _model.Play);
        binder.BindAction(EventSource.PanelTimeButton, _model.ChangeTimeMode);
        binder.BindAction(EventSource.PanelBoostersButton, _model.ChangeBoosterMode);
        binder.BindAction(EventSource.PanelTeamButton, _model.ChangeTeamMode);
        binder.BindAction(EventSource.PanelSelectMapButton, ChooseMap);
        binder.BindAction(EventSource.PanelQuickSettingsButton, ShowRules);
        binder.BindAction(EventSource.AddFriendWithIdButton, () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndAddFriendWithId));
        // Every slot is bound once, taken or not. Which of these buttons a seat offers is settled
        // later, in Refresh and ShowSeat.
        for (int slot = 0; slot < UIPlayerGroup.Count; slot++)
        {
            binder.BindAction(EventSource.WndDummyNoBetAiLevelBtn, place => _model.CreateBot(place), slot);
            binder.BindAction(EventSource.WndDummyNoBetHotSeatBtn, place => _model.CreateHotSeat(place), slot);
            binder.BindAction(EventSource.WndDummyPlayerPanelKickBtn, SendAway, slot);
            binder.BindAction(EventSource.WndDummyNoBetToMyTeamBtn, _model.ToMyTeam, slot);
            // All lambdas made in a for loop share its variable. Without this copy each pawn
            // button would pass the final value, UIPlayerGroup.Count, instead of its own slot. The
            // other handlers get the slot as an argument.
            int seat = slot;
            binder.BindPawnSteps(step => _model.StepPawn(seat, step), slot);
            binder.BindAction(EventSource.PlayerControlChoicePanelPreviousBtn, place => StepDevice(place, -1), slot);
            binder.BindAction(EventSource.PlayerControlChoicePanelNextBtn, place => StepDevice(place, 1), slot);
        }
    }

    /// <summary>
    /// Seat and kick are handed over as functions, so the slot is read when they are called and not
    /// when the button is pressed.
    /// </summary>
    void SendAway(int slot) =>
        LobbyUIManager.SendAway(
            RoomSettings,
            () => RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(slot),
            () => _model.KickPlayer(slot)
        );

    /// <summary>Only the host calls others to his table, and only where they can reach it.</summary>
    void ShowFriends()
    {
        string id = Context.Get<IRoomJoiner>()?.IdForJoin ?? "";
        bool canInvite = RoomSettings.IsMaster && id.Length > 0;
        if (!RoomSettings.IsMaster)
            _view.DressForGuest();
        _view.ShowServer(id.Length > 0);
        _view.TableIdHandler.SetTextPanelTableID(id);
        _view.ShowAddFriendButton(canInvite && LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndAddFriendWithId));
        // Guests get the id and the server's state above, but the panel for inviting is only for a
        // host whose table has an id.
        if (!canInvite)
            return;
        LobbyUIManager.Show(
            new FriendsPanel(new StartData { Game = StartData.MODE_NO_BET, Key = id }, RoomSettings, _view.SocialPanelPlaceHolder)
        );
    }

    /// <summary>
    /// No server has answered. As soon as one does, and nobody sits beside the player, a table takes this one's place to which friends can come.
    /// </summary>
    IEnumerator AwaitServer()
    {
        using var connecting = new ConnectToMultiplayerBackendCommand(Context, StartupManager.SelectedRegion, forceDisconnect: false);
        connecting.Execute();
        // All three must hold at the same moment. Once the player has pressed Play the state is
        // CoolDown or Cancel, so a server that answers then doesn't take the table from under him;
        // the wait goes on until he is back at Play.
        yield return Wait.Until(() =>
            connecting.IsCompleted && RoomSettings.RoomPlayersSettings.PlayerCount <= 1 && _model.CurrentState == PlayButtonState.Play
        );
        // Read before Close, since closing releases the model through which RoomSettings is
        // reached. The new table takes over these settings.
        var chosen = RoomSettings.GameModeSettings;
        Close();
        StartupManager.StartGameWithoutBetMode(former: chosen);
    }

    /// <summary>Whoever leads the room has the controls.</summary>
    void OnLeadChanged()
    {
        if (!IsActiveView)
            return;
        // The old panel goes first, because ShowFriends opens another one if this client leads
        // now.
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndSocialPanel, WindowResult.Back);
        if (RoomSettings.IsMaster)
            _view.DressForHost();
        ShowFriends();
        OnStateChanged();
        Refresh();
    }

    /// <summary>The host can change the rules, the others read them.</summary>
    void ShowRules()
    {
        var map = _model.GetMapData();
        bool canChange = RoomSettings.IsMaster && _model.CurrentState == PlayButtonState.Play;
        LobbyUIManager
            .Show(new MapRules(map, canChange) { Room = canChange ? null : RoomSettings })
            ?.OnAfterClosed(
                WhileOpen(() =>
                {
                    // The state may have moved on while the rules were open, so it is asked again:
                    // a player who is no longer at Play changes nothing. The rules are taken from
                    // the same map object that the window was given.
                    if (canChange && _model.CurrentState == PlayButtonState.Play)
                        _model.ChangeRules(map.RulesConfig);
                })
            );
    }

    void ChooseMap() => LobbyUIManager.Show(new BoardChoice(ChangeMap));

    void ChangeMap(IMapDefinition map)
    {
        // A custom table has to be loaded by its item id before the model can take it, and the
        // answer may come after the window has closed, hence WhileOpen. Other maps need no data
        // and are set at once.
        if (map.Map == ModificationConstants.CustomTableName)
            UserMapManager.InitializeUserMap(
                map.ItemId,
                WhileOpen<UserMapData>(made => _model.ChangeMapSettings(map, made)),
                WhileOpen<string>(_ => LobbyUIManager.SomethingWentWrong())
            );
        else
            _model.ChangeMapSettings(map);
    }

    Sprite? GetPicture(GameModeSettings mode, MapDefinition map)
    {
        if (!mode.MapSettings.IsCustomMap)
            return World.Assets.Load<Sprite>(map.PreviewPath);
        // Refresh runs at each change of a seat, so the picture of a custom board is kept with the
        // board it was made from. Three refreshes with the same MadeBoard draw it once; another
        // MadeBoard, or a picture that came out null, has it drawn again.
        if (_made.Picture == null || _made.Board != mode.MadeBoard)
            _made = (mode.MadeBoard, OwnBoards.Picture(World, _model.GetMapData().MapConfig));
        return _made.Picture;
    }

    /// <summary>
    /// Only in the Play state can anything be changed. During the cooldown, and while the player is
    /// ready, the buttons are locked, so that he doesn't alter what he has agreed to. The panel of
    /// rules also needs the lead.
    /// </summary>
    void OnStateChanged()
    {
        if (!IsActiveView)
            return;
        _view.SetPlayButton(_model.CurrentState);
        bool isFree = _model.CurrentState == PlayButtonState.Play;
        _view.ButtonsPanel.SetButtonsInteractable(isFree && RoomSettings.IsMaster);
        foreach (var seat in _view.PlayerGroup.GetSlots)
            seat.SetButtonsInteractable(isFree);
        FriendsManager.ChangeInteractableState(isFree);
    }

    /// <summary>
    /// Reads everything anew from the room and keeps no record of what changed, so it may be called
    /// at any time and repeatedly. Without a map definition the map shown before stays.
    /// </summary>
    void Refresh()
    {
        if (!IsActiveView)
            return;
        var mode = RoomSettings.GameModeSettings;
        _view.PlayerGroup.Expand(mode.ModeTwoWithTwo);
        _view.ShowMode(mode, _model.HasOwnRules);
        if (mode.MapSettings.Definition is { } map)
            _view.ShowMap(map.LockitKeyName, GetPicture(mode, map));
        foreach (var (slot, view) in _view.PlayerGroup.GetSlots.Index())
            if (RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(slot) is { } seat)
                ShowSeat(view, seat);
            else
                view.ShowEmptyPanel(RoomSettings.IsMaster);
    }

    /// <summary>
    /// Rights add up. A host who looks at his own bot in slot 2 of a two against two game gets
    /// Kick, TeamUp and ChoosePawn, but not ChooseDevice, since a bot is no guest. The leader's own
    /// seat never gets Kick.
    /// </summary>
    void ShowSeat(LobbySeat view, RoomPlayerInfo seat)
    {
        var rights = LobbySeat.Rights.None;
        if (seat.Id == RoomSettings.MasterClientId)
            rights |= LobbySeat.Rights.IsMaster;
        else if (RoomSettings.IsMaster)
            rights |= LobbySeat.Rights.Kick;
        // Slots 0 and 1 are one team. Only who sits beyond them can be moved over, which ToMyTeam
        // does by a swap with slot 1.
        if (RoomSettings.IsMaster && RoomSettings.GameModeSettings.ModeTwoWithTwo && seat.SlotIndex > 1)
            rights |= LobbySeat.Rights.TeamUp;
        if (_model.IsMine(seat))
            rights |= LobbySeat.Rights.ChoosePawn;
        if (IsGuest(seat) && InputModule.GetControllersCount() > 0)
            rights |= LobbySeat.Rights.ChooseDevice;
        view.Show(this, seat, RoomSettings.GetColor(seat.SlotIndex), rights, GetDevice(seat));
    }

    /// <summary>Nothing for who plays with mouse and keyboard, or elsewhere.</summary>
    Phrase GetDevice(RoomPlayerInfo seat) =>
        _model.IsMine(seat) && InputModule.PlayersInputAssociation.GetControllerIndexForSlot(seat.SlotIndex) is >= 0 and var pad
            ? new LiveWords(() => $"{Localization.GetTranslation("window_control_gamepad_lablel_txt")} {pad + 1}")
            : default(Phrase);

    /// <summary>Gives a guest the next gamepad, or the one before. Behind the last one come mouse and keyboard.</summary>
    void StepDevice(int slot, int step)
    {
        // -1 stands for mouse and keyboard. With gamepads 0 and 2 the list is [-1, 0, 2]: a step
        // forward from gamepad 2 gives (2 + 1 + 3) % 3 = 0, so -1, and a step back from -1 gives
        // (0 - 1 + 3) % 3 = 2, so gamepad 2. Adding the length keeps the index from going
        // negative.
        int[] devices = [-1, .. InputModule.GetControllersInfos().Index().Where(pad => pad.Item.IsValid).Select(pad => pad.Index)];
        int present = Array.IndexOf(devices, InputModule.PlayersInputAssociation.GetControllerIndexForSlot(slot));
        InputModule.AssociatePlayerWithGamepad(slot, devices[(present + step + devices.Length) % devices.Length]);
        Refresh();
    }

    /// <summary>Somebody sits beside the player, before the same screen.</summary>
    bool IsGuest(RoomPlayerInfo seat) => !seat.IsBot && seat.OwnerId == RoomSettings.MyPlayerId;

    /// <summary>The seat for whoever takes up another gamepad: that of a guest who still plays with the host's device, else a free one.</summary>
    int SeatForGuest
    {
        get
        {
            var (seats, pads) = (RoomSettings.RoomPlayersSettings, InputModule.PlayersInputAssociation);
            // If the player has no seat, slot 0 is taken for his. When he and a guest in slot 2
            // both play with -1, the result is 2; if no guest shares his device, it's a free slot,
            // or a negative number when there is none.
            int own = pads.GetControllerIndexForSlot(seats.GetRoomPlayerInfo(RoomSettings.MyPlayerId)?.SlotIndex ?? 0);
            return seats
                .RoomPlayerInfos.FirstOrDefault(seat => IsGuest(seat) && pads.GetControllerIndexForSlot(seat.SlotIndex) == own)
                ?.SlotIndex
                ?? seats.GetFreeSlotIndex();
        }
    }

    bool CanSeatGuest => IsVisible && RoomSettings.IsMaster && _model.CurrentState == PlayButtonState.Play && SeatForGuest >= 0;

    /// <summary>Whoever takes up another gamepad wants to play too.</summary>
    void OnTick(object? sender, double seconds)
    {
        if (!CanSeatGuest || !InputModule.SecondaryGamepadStandartSelectButtonPressed(out int pad))
            return;
        var pads = InputModule.PlayersInputAssociation;
        // A gamepad that already plays one of this client's seats isn't a new player's, so
        // pressing its button again must not seat anybody.
        if (
            RoomSettings.RoomPlayersSettings.RoomPlayerInfos.Any(seat =>
                _model.IsMine(seat) && !seat.IsBot && pads.GetControllerIndexForSlot(seat.SlotIndex) == pad
            )
        )
            return;
        int slot = SeatForGuest;
        // A guest who is already in the slot just gets the gamepad. Only an empty slot needs a new
        // hot seat, and if that is refused the gamepad stays unassigned.
        if (RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(slot) == null && _model.CreateHotSeat(slot) == null)
            return;
        InputModule.AssociatePlayerWithGamepad(slot, pad);
        Refresh();
    }

    void OnStartFailed(StartFailedReason reason)
    {
        if (reason == StartFailedReason.NotEnoughPlayers)
        {
            LobbyUIManager.TellWhatComesFirst(
                RoomSettings.GameModeSettings.ModeTwoWithTwo
                    ? Localization.GetRxLocale("lobby_txt_add_teams")!
                    : Locales.GameUI.LobbyTxtAddPlayers
            );
            // Takes back that the player is ready, so the button offers Play again once he has
            // added somebody.
            _model.ResetState();
        }
        else
            Visibility?.Show();
    }

    /// <summary>
    /// The reason is null when there is nothing left to tell, as after a lost connection that the
    /// model has reported itself.
    /// </summary>
    void OnTableClosed(IRxLocale? reason)
    {
        if (reason != null)
            LobbyUIManager.TellNoSeat(reason);
        Close(WindowResult.Back);
    }
}
