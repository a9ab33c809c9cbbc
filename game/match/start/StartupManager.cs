namespace Mercavia;

/// <summary>Takes the player from the menus into a match, and out of it again.</summary>
public sealed partial class StartupManager(IContext context) : Entity(context)
{
    /// <summary>What stays open, and maybe hidden, while a match starts.</summary>
    static readonly LogicAtomWindowLobby[] Lasting =
    [
        LogicAtomWindowLobby.WndTopPanel,
        LogicAtomWindowLobby.WndModalDialog,
        LogicAtomWindowLobby.WndWithBetAndFriend,
        LogicAtomWindowLobby.WndSocialPanel,
        LogicAtomWindowLobby.WndWithoutBet,
        LogicAtomWindowLobby.WndVersus,
        LogicAtomWindowLobby.WndWithBetSolo,
        LogicAtomWindowLobby.WndTournamentMatch,
    ];

    // Only while the present room is one inside this program.
    PrivateRoom? _private;

    // Where the players of the present room come from. It waits unseen while they meet.
    LogicAtomWindowLobby _typeLastWnd;
    bool _starting;
    bool _isLeaving;

    /// <summary>No match came of it; the player is back in the menus.</summary>
    public event Action? StartFailed;

    /// <summary>There is a new <see cref="CurrentRoomSettings"/>.</summary>
    public event Action? RoomWasBeenCreated;

    public event Action<RoomSettings>? GameStarted;

    /// <summary>There is a <see cref="GamePlayManager"/>, still without a board.</summary>
    public event Action? GameplayCreated;

    /// <summary>Null outside a match.</summary>
    public GameplayManager? GamePlayManager { get; private set; }

    /// <summary>Null outside lobbies and matches.</summary>
    public RoomSettings? CurrentRoomSettings { get; private set; }

    bool IsBusy => GamePlayManager != null || _starting || _isLeaving;

    public static bool CanPlay(GameModeSettings mode, int playersCount) => playersCount >= mode.MinPlayersCountToStart;

    /// <summary>Opens the lobby of a private match without a bet, on the board that the player chose. He has the first seat.</summary>
    /// <param name="condition">An event whose rules the match gets.</param>
    public void StartGameWithoutBetMode(string condition = "")
    {
        if (IsBusy)
            return;
        var room = OpenRoom();
        Modify(room.GameModeSettings, condition);
        room.RoomPlayersSettings.SetPlayerProperties(0, RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, UserInfo.MasterId));
        if (MapSet.GetDefinition(Context.Get<ISelectedItemsProvider>("SelectedMapProvider")?.Selection[0]) is { } map)
            room.GameModeSettings.MapSettings.UpdateMapSettings(map);
        ShowLobby(LogicAtomWindowLobby.WndWithoutBet, isSlave: false);
    }

    /// <summary>Joins a table by the id that players tell each other, or comes back to the match that is played there.</summary>
    /// <param name="waitAfterJoin">Seconds before its lobby opens.</param>
    public void JoinRoom(string launchParameters, double waitAfterJoin = 0) { }

    /// <summary>Starts the match of a lobby for bets, unless somebody vanishes in the last seconds.</summary>
    public void StartIfAllReady(LogicAtomWindowLobby lobby) => Start(lobby);

    /// <summary>Lets the player find back to the present room after the program has ended.</summary>
    public void RememberCurrentRoom() { }

    public void ForgetCurrentRoom() => Variables.SavedRoomData = null;

    /// <summary>Starts the match of the present room: first its players meet.</summary>
    /// <param name="lobby">Where they come from.</param>
    public void Start(LogicAtomWindowLobby lobby)
    {
        if (CurrentRoomSettings is not { } room || IsBusy)
            return;
        _starting = true;
        _typeLastWnd = lobby;
        LobbyUIManager.CloseWindowsByCondition(static window => !Lasting.Contains(window.TypeWindow));
        foreach (var id in new[] { lobby, LogicAtomWindowLobby.WndSocialPanel, LogicAtomWindowLobby.WndTopPanel })
            if (LobbyUIManager.HasWindow(id) && LobbyUIManager.GetWindow(id) is { IsActiveView: true } window)
                window.Visibility?.Hide();
        var versus = IVersusShowBehaviour.For(Context, room);
        versus.Initialized += () =>
        {
            // He may have left meanwhile.
            if (CurrentRoomSettings != room || _isLeaving)
                return;
            var match = InitializeGameplay(room);
            match.StartSucceeded += OnStartSucceeded;
            match.StartFailed += OnStartFailed;
            match.Start();
        };
        versus.Initialize();
    }

    /// <summary>Plays a recorded match again, with the player in the seat of its first client.</summary>
    public void StartReplay(Replay record)
    {
        if (IsBusy)
            return;
        var room = OpenRoom(record.RoomName);
        room.GameModeSettings.UpdateByTable(record.RoomProperties);
        foreach (var seat in record.Players)
            room.RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        var match = InitializeGameplay(CurrentRoomSettings!);
        ShowMatch();
        match.ReplayByHistory(record);
    }

    /// <summary>Makes a room for the lesson, where nobody sits yet.</summary>
    public void InitializeRoomSettings() => OpenRoom();

    /// <summary>Seats the players of the lesson.</summary>
    public void InitializePlayers(IEnumerable<RoomPlayerInfo> seats)
    {
        foreach (var seat in seats)
        {
            seat.NickName = seat.IsBot ? Localization.GetTranslation("tutorial_txt_bot_name") : UserInfo.Name;
            CurrentRoomSettings!.RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        }
    }

    /// <summary>Makes the match of the lesson, still without a board.</summary>
    public void InitializeTutorialGameplay() => InitializeGameplay(CurrentRoomSettings!);

    /// <summary>Leaves match and room, and says where the player goes. The match may be in the middle of a move: it ends with the frame.</summary>
    public void LeaveGame(GameState state)
    {
        Log.Info($"{nameof(StartupManager)}.{nameof(LeaveGame)}. GameState: {state}");
        if (_isLeaving)
            return;
        _isLeaving = true;
        CoroutineManager.WaitForEndOfFrame(() => FinalizeLeaveGame(state));
    }

    void FinalizeLeaveGame(GameState state)
    {
        var match = GamePlayManager;
        (GamePlayManager, _starting, _isLeaving) = (null, false, false);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
        LobbyUIManager.CloseWindow(_typeLastWnd);
        if (match != null)
        {
            match.Release();
            Log.Info("LEAVE GAME");
        }
        CloseRoom();
        if (RoomManagement.CurrentRoom != null)
            RoomManagement.LeaveRoom();
        GameStateNotifier.Notify(state);
    }

    /// <summary>Opens a room inside this program.</summary>
    /// <param name="name">Its digits make the seed of the match.</param>
    RoomSettings OpenRoom(string? name = null)
    {
        CloseRoom();
        _private = new PrivateRoom(Context, name ?? $"private{World.Random.NextInt64()}");
        return Open(_private.Settings);
    }

    RoomSettings Open(RoomSettings room)
    {
        CurrentRoomSettings = room;
        RoomWasBeenCreated?.Invoke();
        return room;
    }

    void CloseRoom()
    {
        CurrentRoomSettings?.Dispose();
        _private?.Dispose();
        (CurrentRoomSettings, _private) = (null, null);
    }

    // As the backend wants it.
    void Modify(GameModeSettings mode, string condition)
    {
        foreach (var (key, value) in Defs?.GameModifications.FirstOrDefault(each => each.Condition.Contains(condition))?.Values ?? [])
            mode.AddModification(key, value);
    }

    GameplayManager InitializeGameplay(RoomSettings room)
    {
        var content = MatchContentLoader.Load(World, room.GameModeSettings);
        GamePlayManager = new GameplayManager(Context, room, _private?.Messages ?? GameplayMessaging, content);
        GamePlayManager.GameLeft += LeaveGame;
        GameplayCreated?.Invoke();
        return GamePlayManager;
    }

    void OnStartSucceeded()
    {
        _starting = false;
        GameStarted?.Invoke(CurrentRoomSettings!);
        ShowMatch();
    }

    void OnStartFailed(GameplayManager.FailReason reason)
    {
        Log.Info($"OnStartFailed: {reason}");
        _starting = false;
        StartFailed?.Invoke();
        LeaveGame(reason == GameplayManager.FailReason.PlayerLeft ? GameState.PlayerLeft : GameState.Disconnected);
    }

    // The menus give way to it.
    void ShowMatch()
    {
        ScreenManager.Reset();
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
    }
}
