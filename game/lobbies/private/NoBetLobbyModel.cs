using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Why a match didn't start.</summary>
public enum StartFailedReason
{
    Undefined = 0,
    NotEnoughPlayers = 1,
}

/// <summary>
/// The table that somebody sets for friends, guests on his machine and bots. The master says who sits where and how will be played; once all
/// are ready, everybody's client starts the match.
/// </summary>
public sealed class NoBetLobbyModel(IContext context) : LobbyModel(context)
{
    /// <summary>Between two presses of the button.</summary>
    const double CoolDown = 2;

    const int Seats = 4;

    /// <summary>Seconds for which everybody must have sat there: nobody plays with whom he hasn't seen.</summary>
    const double Glance = 3;

    // Since when somebody sits there, by the id of his seat.
    readonly Dictionary<string, double> _since = [];

    bool _isStarted;
    (GameTimeMode, bool, GadgetsMode, string?, string?, string) _rules;
    bool _leads;

    // Of whoever leads the table, as he was seen last. Null before it's known.
    RoomPlayerInfo? _host;

    /// <summary>Seats or rules changed.</summary>
    public event Action? RoomPropertiesChanged;

    public event Action<StartFailedReason>? StartFailed;

    /// <summary>The host has changed what is played, so the player isn't ready any more.</summary>
    public event Action? MatchChanged;

    /// <summary>This client leads the room now, or does so no more.</summary>
    public event Action? LeadChanged;

    (GameTimeMode, bool, GadgetsMode, string?, string?, string) Rules =>
        (
            GameModeSettings.TimeMode,
            GameModeSettings.ModeTwoWithTwo,
            GameModeSettings.GadgetsMode,
            GameModeSettings.ChosenRules,
            GameModeSettings.MadeBoard,
            $"{GameModeSettings.MapSettings}"
        );

    /// <summary>The table has other rules than the game's own boards.</summary>
    public bool HasOwnRules { get; private set; }

    bool CanStart =>
        RoomPlayerInfos.Count > 1
        // Whoever was cut off is back in a moment, or gives up his seat.
        && RoomPlayerInfos.All(seat => seat is { IsReady: true, IsConnected: true })
        && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) != null
        && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MasterClientId) != null;

    public override void Initialize(LobbyParams lobby)
    {
        base.Initialize(lobby);
        _leads = RoomSettings.IsMaster;
        ReadRules();
        FindHost();
        if (!IsSlave)
            RoomManagement.SetCurrentRoomTtl(ROOM_WITH_FRIEND_TTL);
        UpdatePlayButtonState(PlayButtonState.Play);
        // He may have sat here before, and been ready then.
        if (RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { IsReady: true })
            SetReady(false);
    }

    public override void Release()
    {
        StopListening();
        if (RoomSettings.IsMaster)
            RoomManagement.SetCurrentRoomTtl(0);
        base.Release();
    }

    protected override void Listen()
    {
        base.Listen();
        RoomPlayersSettings.PlayerPropertiesAdded += OnPlayerPropertiesAdded;
    }

    protected override void StopListening()
    {
        base.StopListening();
        RoomPlayersSettings.PlayerPropertiesAdded -= OnPlayerPropertiesAdded;
    }

    /// <summary>Says that the player is ready, or takes it back.</summary>
    public void Play()
    {
        UpdatePlayButtonState(PlayButtonState.CoolDown);
        UILayersNavigation.SetCanBackHomeState(false);
        StopCooldown();
        StartCooldown(CoolDown, () =>
        {
            UpdatePlayButtonState(IsPlay ? PlayButtonState.Cancel : PlayButtonState.Play);
            UILayersNavigation.SetCanBackHomeState(true);
        });
        if (!RoomSettings.IsMaster || StartupManager.CanPlay(GameModeSettings, RoomPlayerInfos.Count))
            SetReady(!IsPlay);
        else
        {
            SetReady(false);
            StartFailed.Raise(World, StartFailedReason.NotEnoughPlayers);
        }
    }

    void SetReady(bool isReady)
    {
        IsPlay = isReady;
        RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, isReady);
    }

    /// <summary>The button waits for the next try.</summary>
    public void ResetState()
    {
        SetReady(false);
        UpdatePlayButtonState(PlayButtonState.Play);
    }

    /// <summary>Null where it can't sit down.</summary>
    public RoomPlayerInfo? CreateBot(int slot)
    {
        Log.Info($"Creating a bot at slot {slot}");
        var bot = Dress(RoomSettings.CreateBot(slot));
        if (bot != null && Residents.All.GetRandom(IsStranger) is { } resident)
            RoomSettings.UpdatePlayerProperties(bot.Id!, nameof(RoomPlayerInfo.NickName), resident.Name);
        return bot;
    }

    /// <summary>Bots are called as those are whom one meets elsewhere, but nobody here has his name already.</summary>
    bool IsStranger(Resident resident) => RoomPlayerInfos.All(seat => seat.NickName != resident.Name);

    /// <summary>Lets somebody else play on this machine. Null where nobody can sit down.</summary>
    public RoomPlayerInfo? CreateHotSeat(int slot)
    {
        Log.Info($"Creating a HotSeat at slot {slot}");
        return Dress(RoomSettings.CreateHotSeat(slot));
    }

    RoomPlayerInfo? Dress(RoomPlayerInfo? seat)
    {
        if (seat != null)
            RoomSettings.Dress(seat, CharacterSet.Definitions);
        return seat;
    }

    public void KickPlayer(int slot) => RoomSettings.RemovePlayerFromSlot(slot);

    /// <summary>Moves somebody to the seat beside the master, who plays with him.</summary>
    public void ToMyTeam(int slot)
    {
        if (!RoomSettings.IsMaster)
            return;
        RoomSettings.SwapPlayers(1, slot);
        InputModule.PlayersInputAssociation.Swap(1, slot);
    }

    /// <summary>Whether this client plays a seat: the player's own, or that of a bot or guest of his.</summary>
    public bool IsMine(RoomPlayerInfo seat) => seat.Id == RoomSettings.MyPlayerId || seat.OwnerId == RoomSettings.MyPlayerId;

    /// <summary>Gives a seat that this client plays the next pawn of the player's party, or the one before.</summary>
    public void StepPawn(int slot, int step)
    {
        if (RoomPlayersSettings.GetRoomPlayerInfo(slot) is not { } seat || !IsMine(seat))
            return;
        if (seat.Id == RoomSettings.MyPlayerId)
        {
            // His choice holds for the next table too.
            string own = step > 0 ? CharacterIconIdProvider.GetNextIconId() : CharacterIconIdProvider.GetPrevIconId();
            RoomSettings.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.IconId), own);
            return;
        }
        string[] party = [.. SelectedCharactersProvider.Selection];
        if (party.Length > 0)
            RoomSettings.UpdatePlayerProperties(
                seat.Id!,
                nameof(RoomPlayerInfo.IconId),
                party[(Math.Max(0, Array.IndexOf(party, seat.IconId)) + step + party.Length) % party.Length]
            );
    }

    public void ChangeTeamMode() => RoomSettings.ChangeMode(mode => mode.ModeTwoWithTwo = !mode.ModeTwoWithTwo);

    public void ChangeTimeMode() =>
        RoomSettings.ChangeMode(mode =>
            mode.TimeMode = mode.TimeMode == GameTimeMode.QuickGame ? GameTimeMode.NormalGame : GameTimeMode.QuickGame
        );

    public void ChangeBoosterMode() =>
        RoomSettings.ChangeMode(mode =>
            mode.GadgetsMode = mode.GadgetsMode == GadgetsMode.NoGadgets ? GadgetsMode.Unrestricted : GadgetsMode.NoGadgets
        );

    public UserMapData GetMapData() => UserMapData.Of(World, GameModeSettings);

    /// <summary>Lets the table play by other rules, if they are others.</summary>
    public void ChangeRules(RulesConfig rules)
    {
        string chosen = RulesText.Write(rules);
        bool isOther = chosen != RulesText.Write(GetMapData().RulesConfig);
        RoomSettings.ChangeMode(mode =>
        {
            if (isOther)
                mode.ChosenRules = chosen;
            mode.TakeUsual(rules);
        });
    }

    void OnPlayerPropertiesAdded(RoomPlayerInfo seat) => Log.Info($"{nameof(OnPlayerPropertiesAdded)}. RoomPlayerInfo: {seat}");

    protected override void OnSeatsChanged()
    {
        if (
            _host is { } host
            && host.GameServiceId != UserInfo.MasterId
            && !_isStarted
            && RoomSettings.KnowsSeats
            // On whose name they have agreed is everybody's: whoever stays leads.
            && string.IsNullOrEmpty(GameModeSettings.GetModValue("table"))
            && !RoomPlayerInfos.Any(seat => seat.GameServiceId == host.GameServiceId)
        )
        {
            // The table was his.
            Close(host.IsConnected ? Locales.GameUI.LobbyMasterDisconnected(host.DisplayedName) : this.GetTableClosed());
            return;
        }
        FindHost();
        foreach (var seat in RoomPlayerInfos.Where(seat => seat.IsMember))
            // Who was cut off has to see first what has changed.
            if (seat.IsConnected)
                _since.TryAdd(seat.Id!, World.Clock.RealTime);
            else
                _since.Remove(seat.Id!);
        // What he said may have gone down with his line.
        if (IsPlay && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { IsReady: false })
            RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, true);
        if (CanStart && !_isStarted)
            if (GameModeSettings.ModeTwoWithTwo && RoomPlayerInfos.Count < Seats)
            {
                StartFailed.Raise(World, StartFailedReason.NotEnoughPlayers);
                return;
            }
            else if (
                RoomSettings.IsMaster
                && RoomPlayerInfos.Max(seat => seat.IsMember ? _since[seat.Id!] : 0) + Glance - World.Clock.RealTime is > 0 and var left
            )
                CoroutineManager.WaitForSeconds((float)left, () =>
                {
                    if (IsPlay)
                        OnSeatsChanged();
                });
            else if (RoomSettings.IsMaster)
            {
                StartMatch();
                return;
            }
        OnModeChanged();
    }

    void StartMatch()
    {
        _isStarted = true;
        RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
        StartupManager.Start(LogicAtomWindowLobby.WndWithoutBet);
        AnalyticsManager?.LobbyModule.CreatedPrivateLobby(RoomSettings);
    }

    protected override void OnModeChanged()
    {
        // Everybody follows the host's word: then all begin with the same seats.
        if (!_isStarted && RoomSettings.CurrentRoomState == RoomState.ConfirmStart)
        {
            StartMatch();
            return;
        }
        bool isOther = _rules != Rules;
        if (isOther)
        {
            ReadRules();
            // The others haven't seen them yet, though they may still say that they are ready.
            foreach (var seat in RoomPlayerInfos.Where(seat => seat.IsMember && seat.Id != RoomSettings.MyPlayerId))
                if (seat.IsConnected)
                    _since[seat.Id!] = World.Clock.RealTime;
                else
                    _since.Remove(seat.Id!);
        }
        // Whoever was ready was so for other rules, or for company that has gone.
        bool isSurprised = isOther && !RoomSettings.IsMaster;
        bool isAlone = RoomPlayerInfos is [var only] && only.Id == RoomSettings.MyPlayerId;
        if (!_isStarted && IsPlay && (isSurprised || RoomSettings.KnowsSeats && isAlone))
        {
            ResetState();
            if (isSurprised)
                MatchChanged.Raise(World);
        }
        RoomPropertiesChanged.Raise(World);
    }

    void ReadRules()
    {
        _rules = Rules;
        var board = GameModeSettings.MapSettings;
        var usual = new MapResourcesProcessor(World).LoadRulesConfig((board.IsCustomMap ? new MapSettings() : board).RulesName);
        HasOwnRules = usual != null && RulesText.Write(usual) != RulesText.Write(GetMapData().RulesConfig);
    }

    protected override void OnNoSeat() => Close(Locales.GameUI.LobbyTxtLaunchError);

    void FindHost() => _host = RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MasterClientId) ?? _host;

    protected override void OnMasterSwitched()
    {
        if (_isStarted)
            return;
        TellLead();
        // All may be ready, and have waited for the last one who led.
        OnSeatsChanged();
    }

    void TellLead()
    {
        if (_leads == RoomSettings.IsMaster)
            return;
        _leads = RoomSettings.IsMaster;
        if (_leads)
            RoomManagement.SetCurrentRoomTtl(ROOM_WITH_FRIEND_TTL);
        LeadChanged.Raise(World);
    }

    protected override void OnBack()
    {
        TellLead();
        RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, IsPlay);
    }

    protected override void OnDisconnected()
    {
        // A table inside this program needs no line.
        if (RoomSettings.RoomId != null || _isStarted)
            return;
        // Without its host there is no table.
        bool isClosed = _leads || FastReconnector.IsRefused;
        if (!isClosed)
            LobbyUIManager.TellNoServer();
        Close(isClosed ? this.GetTableClosed() : null);
    }

    protected override void OnStartFailed()
    {
        _isStarted = false;
        if (!IsPlay)
            return;
        ResetState();
        StartFailed.Raise(World, StartFailedReason.Undefined);
    }
}
