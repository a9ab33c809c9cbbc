using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Brings a player to a table with a bet, his own or another's, and starts the match when enough have come. What he chooses counts for the next
/// table; while he has one, that says what is played.
/// </summary>
public sealed partial class SoloLobbyModel(IContext context) : LobbyModel(context), IInRoomPlayersLobbyEvent
{
    /// <summary>Seconds for which a press of the button, an arrival and a farewell keep it from being pressed again.</summary>
    const double PressLock = 5,
        ArrivalLock = 15,
        CoolDown = 2;

    int _betIndex;

    /// <summary>The player can't pay the bet.</summary>
    public event Action? InsufficientFunds;

    public event Action? JoinedRoom;

    public event Action? LeftRoom;

    /// <summary>He got no table.</summary>
    public event Action? FailedJoinRoom;

    /// <summary><see cref="LobbyModel.IsPlay"/> changed.</summary>
    public event Action? ReadyChanged;

    /// <summary>He chose other rules.</summary>
    public event Action? RoomPropertiesChanged;

    /// <summary>He begins to look for a table.</summary>
    public event Action? PlayTriggered;

    public event Action<IReadOnlyList<RoomPlayerInfo>>? PlayersChanged;

    /// <summary>Tells the tables that he could join.</summary>
    public event Action<IReadOnlyList<Room>>? RoomsReceived;

    public event Action<StartFailedReason>? StartFailed;

    /// <summary>Tells whether a match is being counted down to, and its seconds.</summary>
    public event Action<bool, double>? CountdownChanged;

    public event Action<UserPathState>? UserPathChanged;

    public event Action<LobbyRelatedRoomsData>? RelatedRoomsDataUpdated;

    /// <summary>In chips.</summary>
    public int BetValue { get; private set; }

    public EntryMode EntryMode { get; set; }

    public UserPathState CurrentPathState { get; private set; } = UserPathState.EnterLobbyScreen;

    public bool QuickGame { get; private set; }

    public bool TeamMode { get; private set; }

    public override bool IsPlay
    {
        protected set
        {
            if (IsPlay == value)
                return;
            base.IsPlay = value;
            ReadyChanged.Raise(World);
        }
    }

    /// <summary>He has none, and whatever he gave up a moment ago is over.</summary>
    public bool CanSearch => CurrentState == PlayButtonState.Play;

    bool IsAtTable => RoomManagement.CurrentRoom != null;

    protected override GadgetsMode GadgetsMode =>
        WithoutBoosters ? GadgetsMode.NoGadgets
        : QuickGame ? GadgetsMode.GadgetsQuick
        : GadgetsMode.GadgetsStandard;

    /// <summary>What he looks for.</summary>
    GameModeSettings MatchingConfig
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

    public override void Initialize(LobbyParams lobby)
    {
        base.Initialize(lobby);
        _isAllReadyAndStarted = false;
        _seated = [];
        IsPlay = IsAtTable;
        UpdatePlayButtonState(IsPlay ? PlayButtonState.Cancel : PlayButtonState.Play);
        if (IsPlay)
        {
            ReadTable();
            SetStakeAside();
        }
        Announce();
    }

    public override void Release()
    {
        StopListening();
        StopSearch();
        StartMatchTimerHandler.Release();
        // The match takes table and stake along, also of whoever was cut off and is led back there.
        if (RoomSettings.CurrentRoomState != RoomState.InProgress && !StartupManager.IsLedBack)
            LeaveTable();
        base.Release();
        (InsufficientFunds, JoinedRoom, LeftRoom, FailedJoinRoom, ReadyChanged, RoomPropertiesChanged, PlayTriggered) = (
            null,
            null,
            null,
            null,
            null,
            null,
            null
        );
        (PlayersChanged, RoomsReceived, StartFailed, CountdownChanged) = (null, null, null, null);
        (UserPathChanged, RelatedRoomsDataUpdated) = (null, null);
    }

    protected override void Listen()
    {
        base.Listen();
        RoomManagement.JoinedRoom += OnJoinedRoom;
        RoomManagement.LeftRoom += OnLeftRoom;
        RoomManagement.ReceivedRoomListUpdate += OnRoomsReceived;
    }

    protected override void StopListening()
    {
        base.StopListening();
        BetManager.BetConfirmed -= OnBetConfirmed;
        RoomManagement.JoinedRoom -= OnJoinedRoom;
        RoomManagement.LeftRoom -= OnLeftRoom;
        RoomManagement.ReceivedRoomListUpdate -= OnRoomsReceived;
    }

    public override void UpdatePlayButtonState(PlayButtonState state, Action? callback = null)
    {
        base.UpdatePlayButtonState(state, callback);
        switch (state)
        {
            case PlayButtonState.Play or PlayButtonState.Cancel:
                UnlockUI();
                break;
            case PlayButtonState.WaitResponse or PlayButtonState.BlockCancelFirstPlayer:
                LockUI(PressLock, callback);
                break;
            case PlayButtonState.BlockCancel:
                LockUI(ArrivalLock, callback);
                break;
            case PlayButtonState.CoolDown:
                StopCooldown();
                StartCooldown(CoolDown, callback);
                break;
        }
    }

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
        if (IsPlay)
            return;
        (_betIndex, BetValue) = (betIndex, betValue);
        Announce();
    }

    public void ChangeGameMode(bool teamMode, bool quick, bool withoutBoosters)
    {
        if (IsPlay)
            return;
        (TeamMode, QuickGame, WithoutBoosters) = (teamMode, quick, withoutBoosters);
        RoomPropertiesChanged.Raise(World);
        Announce();
    }

    public void ChangeTeamMode() => ChangeGameMode(!TeamMode, QuickGame, WithoutBoosters);

    public void ChangeTimeMode() => ChangeGameMode(TeamMode, !QuickGame, WithoutBoosters);

    public void ChangeBoosterMode() => ChangeGameMode(TeamMode, QuickGame, !WithoutBoosters);

    /// <summary>Tells him when he can't pay.</summary>
    public bool CanSetCurrentBet()
    {
        if (BetChecker.CanSetBet(BetValue))
            return true;
        InsufficientFunds.Raise(World);
        return false;
    }

    /// <summary>Looks for what is played at a listed table, if he can pay for it.</summary>
    public bool CanJoin(string roomId)
    {
        if (!CanSearch || RoomManagement.Rooms.FirstOrDefault(room => room.Id == roomId) is not { GameSettings: var mode })
            return false;
        Take(mode);
        return CanSetCurrentBet();
    }

    void Take(GameModeSettings mode)
    {
        (TeamMode, QuickGame, WithoutBoosters) = (
            mode.ModeTwoWithTwo,
            mode.TimeMode == GameTimeMode.QuickGame,
            mode.GadgetsMode == GadgetsMode.NoGadgets
        );
        (_betIndex, BetValue) = (mode.BetIndex, mode.BetValue);
    }

    /// <summary>Shows what is played at the table where he sits.</summary>
    void ReadTable()
    {
        Take(GameModeSettings);
        RoomPropertiesChanged.Raise(World);
    }

    void Announce()
    {
        RelatedRoomsDataUpdated.Raise(World, GetRelatedRoomsData());
        RaiseRoomsReceived();
    }

    void RaiseRoomsReceived() => RoomsReceived.Raise(World, [.. RoomManagement.Rooms.Where(IsOpenedSoloRoom)]);

    static bool IsOpenedSoloRoom(Room room) =>
        room.CurrentRoomState is RoomState.Lobby or RoomState.PreStartCountdown
        && room.GameSettings is { ModeWithBet: true, Tournament: false, ModeWithFriend: false }
        && room.PlayerCount < room.MaxPlayers;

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
        return new(IsPlay ? null : RealtimeMultiplayerBackend.PlayersInLobbyCount, [.. BetChecker.Values.Select(Count)]);
    }

    void OnRoomsReceived(IReadOnlyCollection<Room> rooms) => Announce();
}
