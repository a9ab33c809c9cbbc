using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Brings a player to a table with a bet, his own or another's. What he chooses counts for the next table; while he has one, that says what is
/// played.
/// </summary>
public sealed class SoloLobbyModel(IContext context) : TableLobbyModel(context)
{
    int _betIndex;

    /// <summary>The table that he chose last.</summary>
    string _chosenRoom = "";
    ConnectionReason _refusal;

    /// <summary>He chose other rules.</summary>
    public event Action? RoomPropertiesChanged;

    /// <summary>He begins to look for a table.</summary>
    public event Action? PlayTriggered;

    /// <summary>Tells the tables that he could join.</summary>
    public event Action<IReadOnlyList<Room>>? RoomsReceived;

    public event Action<UserPathState>? UserPathChanged;

    public event Action<LobbyRelatedRoomsData>? RelatedRoomsDataUpdated;

    /// <summary>In chips.</summary>
    public int BetValue { get; private set; }

    /// <summary>Chips that the next press on Play stakes; 0 at a table.</summary>
    public int NextStake =>
        IsPlay ? 0
        : HasTable ? BetValue
        : CurrentPathState == UserPathState.CreateNewRoom ? BetValue
        : BetChecker.FastLaunchBet;

    public EntryMode EntryMode { get; private set; }

    public UserPathState CurrentPathState { get; private set; } = UserPathState.EnterLobbyScreen;

    public bool QuickGame { get; private set; }

    public bool TeamMode { get; private set; }

    /// <summary>He has none, and whatever he gave up a moment ago is over.</summary>
    public bool CanSearch => CurrentState == PlayButtonState.Play;

    protected override LogicAtomWindowLobby Lobby => LogicAtomWindowLobby.WndWithBetSolo;

    protected override ConnectionReason Refusal => _refusal;

    protected override int Stake => BetValue;

    protected override bool HasPartners => TeamMode;

    protected override int NewSeats => CountSeats(BetValue);

    protected override GadgetsMode GadgetsMode =>
        WithoutBoosters ? GadgetsMode.NoGadgets
        : QuickGame ? GadgetsMode.GadgetsQuick
        : GadgetsMode.GadgetsStandard;

    public override GameModeSettings MatchingConfig
    {
        get
        {
            var mode = new GameModeSettings
            {
                ModeWithBet = true,
                GadgetsMode = GadgetsMode,
                ModeTwoWithTwo = TeamMode,
                TimeMode = QuickGame ? GameTimeMode.QuickGame : GameTimeMode.NormalGame,
                BetIndex = _betIndex,
                BetValue = BetValue,
            };
            StartupManager.Modify(mode, "");
            return mode;
        }
    }

    protected override void Listen()
    {
        base.Listen();
        RoomManagement.ReceivedRoomListUpdate += OnRoomsReceived;
    }

    protected override void StopListening()
    {
        base.StopListening();
        RoomManagement.ReceivedRoomListUpdate -= OnRoomsReceived;
    }

    protected override void Begin()
    {
        _refusal = default;
        Variables.SavedBet = new(_betIndex, WithoutBoosters, TeamMode, QuickGame);
        PlayTriggered.Raise(World);
        base.Begin();
    }

    protected override ICommand CreateSearch(GameModeSettings config, CancellationToken giveUp)
    {
        config.IsOpenedTable = EntryMode == EntryMode.CreateRoom;
        return EntryMode == EntryMode.JoinRoom ? new JoinRoomBetCommand(Context, _chosenRoom, config, reason => _refusal = reason, giveUp)
            : EntryMode == EntryMode.FindOrCreateRoom ? base.CreateSearch(config, giveUp)
            : new CreateRoomBetCommand(Context, config, giveUp).WithMaxPlayers(NewSeats);
    }

    /// <summary>For how many a new table is.</summary>
    public int CountSeats(int stake) =>
        stake >= Config.MinBetForSoloOneVsOne ? MatchmakingConst.MaxPlayersInSoloGameRoomWithHighBet : base.NewSeats;

    protected override void OnStopped() => UserGoToPathState(UserPathState.EnterLobbyScreen);

    /// <summary>Leads on to another part of the screen.</summary>
    public void UserGoToPathState(UserPathState state)
    {
        CurrentPathState = state;
        UserPathChanged.Raise(World, state);
        RaiseRoomsReceived();
    }

    /// <param name="betIndex">In its ladder.</param>
    public void ChangeBet(int betIndex, int betValue)
    {
        if (HasTable)
            return;
        (_betIndex, BetValue) = (betIndex, betValue);
        Announce();
    }

    public void ChangeGameMode(bool teamMode, bool quick, bool withoutBoosters)
    {
        if (HasTable)
            return;
        (TeamMode, QuickGame, WithoutBoosters) = (teamMode, quick, withoutBoosters);
        RoomPropertiesChanged.Raise(World);
        Announce();
    }

    public void ChangeTeamMode() => ChangeGameMode(!TeamMode, QuickGame, WithoutBoosters);

    public void ChangeTimeMode() => ChangeGameMode(TeamMode, !QuickGame, WithoutBoosters);

    public void ChangeBoosterMode() => ChangeGameMode(TeamMode, QuickGame, !WithoutBoosters);

    /// <summary>Looks for what is played at a listed table, and takes him there if he can pay for it.</summary>
    public void Join(string roomId)
    {
        if (!CanSearch || RoomManagement.Rooms.FirstOrDefault(room => room.Id == roomId) is not { GameSettings: var mode })
            return;
        _chosenRoom = roomId;
        Take(mode);
        ConfirmStake(BetValue);
        // Without a line that ends at once, and leads back to the list.
        Play(EntryMode.JoinRoom, UserPathState.WaitingStartGame);
    }

    /// <summary>Looks for a table, if he can pay.</summary>
    /// <param name="path">Where he waits on the screen.</param>
    public void Play(EntryMode entry, UserPathState path) =>
        AskForStake(() =>
        {
            EntryMode = entry;
            UserGoToPathState(path);
            TogglePlay();
        });

    void Take(GameModeSettings mode)
    {
        (TeamMode, QuickGame, WithoutBoosters) = (
            mode.ModeTwoWithTwo,
            mode.TimeMode == GameTimeMode.QuickGame,
            mode.GadgetsMode == GadgetsMode.NoGadgets
        );
        (_betIndex, BetValue) = (mode.BetIndex, mode.BetValue);
    }

    protected override void ReadTable()
    {
        Take(GameModeSettings);
        RoomPropertiesChanged.Raise(World);
    }

    protected override void Announce()
    {
        RelatedRoomsDataUpdated.Raise(World, GetRelatedRoomsData());
        RaiseRoomsReceived();
    }

    void RaiseRoomsReceived() => RoomsReceived.Raise(World, [.. RoomManagement.Rooms.Where(IsOpenedSoloRoom)]);

    bool IsOpenedSoloRoom(Room room) =>
        room.CurrentRoomState is RoomState.Lobby or RoomState.PreStartCountdown
        && room.GameSettings is { ModeWithBet: true, Tournament: false, ModeWithFriend: false } mode
        && room.PlayerCount < room.MaxPlayers
        && IsOffered(mode);

    /// <summary>A changed game may write a stake or rules that nobody else can choose: who sits there waits alone.</summary>
    bool IsOffered(GameModeSettings mode) =>
        (
            BetChecker.Offers(BetMode.LobbySolo, mode.BetIndex, mode.BetValue)
            || BetChecker.Offers(BetMode.FastLaunch, mode.BetIndex, mode.BetValue)
        )
        && (!mode.ModeTwoWithTwo || mode.BetValue is > SoloBetPanelController.NoSettingsValue and < SoloBetPanelController.OnlySoloValue)
        && (
            mode.BetValue > SoloBetPanelController.OnlyTeamModeSettingValue
            || mode is { TimeMode: GameTimeMode.QuickGame, GadgetsMode: GadgetsMode.NoGadgets }
        );

    bool IsMatching(Room room) =>
        IsOpenedSoloRoom(room)
        && room.GameSettings.GadgetsMode == GadgetsMode
        && room.GameSettings.TimeMode == GameTimeMode.QuickGame == QuickGame
        && room.GameSettings.ModeTwoWithTwo == TeamMode;

    public LobbyRelatedRoomsData GetRelatedRoomsData()
    {
        int Count(int bet) =>
            RoomManagement.CurrentRoom is { } own
                ? bet == BetValue
                    ? own.PlayerCount
                    : 0
                : RoomManagement
                    .Rooms.Where(room => room.GameSettings.BetValue == bet && IsMatching(room))
                    .Max(room => (int?)room.PlayerCount)
                    ?? 0;
        return new(HasTable ? null : RealtimeMultiplayerBackend.PlayersOnlineCount, [.. BetChecker.Values.Select(Count)]);
    }

    void OnRoomsReceived(IReadOnlyCollection<Room> rooms) => Announce();
}
