namespace Mercavia;

/// <summary>Takes the player from the menus into a match, and out of it again.</summary>
public sealed class StartupManager(IContext context) : Entity(context)
{
    /// <summary>How long the players are presented to one another.</summary>
    const float SecondsToMeet = 2;

    PrivateRoom? _room;
    bool _isLeaving;

    /// <summary>No match came of it; the player is back in the menus.</summary>
    public event Action? StartFailed;

    public event Action<GameplayManager>? GameStarted;

    /// <summary>Null outside a match.</summary>
    public GameplayManager? GamePlayManager { get; private set; }

    /// <summary>Null outside lobbies and matches.</summary>
    public RoomSettings? CurrentRoomSettings => _room?.Settings;

    /// <summary>Opens the lobby of a private match without a bet, on the board that the player chose. He has the first seat.</summary>
    public void StartGameWithoutBetMode()
    {
        if (GamePlayManager != null || _isLeaving)
            return;
        var room = OpenRoom($"private{World.Random.NextInt64()}");
        Modify(room.GameModeSettings);
        room.RoomPlayersSettings.SetPlayerProperties(
            0,
            new RoomPlayerInfo { Id = room.MyPlayerId, GameServiceId = UserInfo.MasterId, NickName = UserInfo.Name }
        );
        if (MapSet.GetDefinition(Context.Get<ISelectedItemsProvider>("SelectedMapProvider")?.Selection[0]) is { } map)
            room.GameModeSettings.MapSettings.UpdateMapSettings(map);
        LobbyUIManager
            .ShowWindow(LogicAtomWindowLobby.WndWithoutBet, new LobbyParams(room, IsSlave: false))
            ?.OnAfterClosed(result =>
            {
                if (result == WindowResult.Back)
                    LeaveGame(GameState.MainMenu);
            });
    }

    /// <summary>Starts a match that only bots play. The player looks on from the first seat.</summary>
    public void StartMatchOfBots(MapSettings map, IReadOnlyList<RoomPlayerInfo> seats)
    {
        if (GamePlayManager != null || _isLeaving)
            return;
        var room = OpenRoom($"private{World.Random.NextInt64()}");
        Modify(room.GameModeSettings);
        room.GameModeSettings.MapSettings = map;
        for (int i = 0; i < seats.Count; i++)
        {
            (seats[i].Id, seats[i].OwnerId, seats[i].IsBot) = (i == 0 ? room.MyPlayerId : $"{1000 + i}", room.MyPlayerId, true);
            room.RoomPlayersSettings.SetPlayerProperties(i, seats[i]);
        }
        Start();
    }

    /// <summary>Starts the match of the present room.</summary>
    public void Start()
    {
        if (_room == null || GamePlayManager != null)
            return;
        if (CreateMatch(_room).Start())
        {
            ShowMatch();
            // Meanwhile the board is painted behind it.
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndVersus, _room.Settings, SecondsToMeet);
            return;
        }
        StartFailed?.Invoke();
        LeaveGame(GameState.PlayerLeft);
    }

    /// <summary>Plays a recorded match again, with the player in the seat of its first client.</summary>
    public void StartReplay(Replay record)
    {
        if (GamePlayManager != null || _isLeaving)
            return;
        var room = OpenRoom(record.RoomName);
        room.GameModeSettings.UpdateByTable(record.RoomProperties);
        foreach (var seat in record.Players)
            room.RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        CreateMatch(_room!).ReplayByHistory(record);
        ShowMatch();
    }

    /// <summary>Leaves match and room, and says where the player goes. The match may be in the middle of a move: it ends with the frame.</summary>
    public void LeaveGame(GameState state)
    {
        Log.Info($"{nameof(StartupManager)}.{nameof(LeaveGame)}. GameState: {state}");
        if (_isLeaving)
            return;
        _isLeaving = true;
        CoroutineManager.WaitForEndOfFrame(() =>
        {
            var (match, room) = (GamePlayManager, _room);
            (GamePlayManager, _room, _isLeaving) = (null, null, false);
            LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
            match?.Release();
            room?.Dispose();
            GameStateNotifier.Notify(state);
        });
    }

    RoomSettings OpenRoom(string name)
    {
        _room?.Dispose();
        _room = new PrivateRoom(Context, name);
        return _room.Settings;
    }

    // As the backend wants it for matches that no condition sets apart.
    void Modify(GameModeSettings mode)
    {
        foreach (var (key, value) in Defs?.GameModifications.FirstOrDefault(each => each.Condition.Contains(""))?.Values ?? [])
            mode.AddModification(key, value);
    }

    GameplayManager CreateMatch(PrivateRoom room)
    {
        var content = MatchContentLoader.Load(World, room.Settings.GameModeSettings);
        GamePlayManager = new GameplayManager(Context, room.Settings, room.Messages, content);
        GamePlayManager.GameLeft += LeaveGame;
        return GamePlayManager;
    }

    // The menus give way to it.
    void ShowMatch()
    {
        ScreenManager.Reset();
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        GameStarted?.Invoke(GamePlayManager!);
    }
}
