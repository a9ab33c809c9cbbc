using Mercavia.Engine;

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

    bool _isStarted;
    (GameTimeMode, bool, GadgetsMode, string?, string) _rules;
    string? _hostName;

    /// <summary>The player can't stay at the table. Tells why, unless he knows.</summary>
    public event Action<IRxLocale?>? Closed;

    /// <summary>Seats or rules changed.</summary>
    public event Action? Changed;

    public event Action<StartFailedReason>? StartFailed;

    IReadOnlyList<RoomPlayerInfo> Seats => Room.RoomPlayersSettings.RoomPlayerInfos;

    (GameTimeMode, bool, GadgetsMode, string?, string) Rules =>
        (Mode.TimeMode, Mode.ModeTwoWithTwo, Mode.GadgetsMode, Mode.ChosenRules, $"{Mode.MapSettings}");

    bool CanStart =>
        Seats.Count > 1 && Seats.All(seat => seat.IsReady) && Room.RoomPlayersSettings.GetRoomPlayerInfo(Room.MyPlayerId) != null;

    public override void Initialize(LobbyParams lobby)
    {
        base.Initialize(lobby);
        _isStarted = false;
        _rules = Rules;
        Room.PlayerPropertiesChanged += OnSeatsChanged;
        Room.RoomPropertiesChanged += OnRulesChanged;
        Room.PlayerDeleted += OnPlayerDeleted;
        Room.MasterSwitched += OnMasterSwitched;
        Room.AllPlacesAreOccupied += OnNoSeat;
        StartupManager.StartFailed += OnStartFailed;
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        UpdatePlayButtonState(PlayButtonState.Play);
    }

    public override void Release()
    {
        Room.PlayerPropertiesChanged -= OnSeatsChanged;
        Room.RoomPropertiesChanged -= OnRulesChanged;
        Room.PlayerDeleted -= OnPlayerDeleted;
        Room.MasterSwitched -= OnMasterSwitched;
        Room.AllPlacesAreOccupied -= OnNoSeat;
        StartupManager.StartFailed -= OnStartFailed;
        RealtimeMultiplayerBackend.Disconnected -= OnDisconnected;
        base.Release();
        (Closed, StartFailed, Changed) = (null, null, null);
    }

    /// <summary>Says that the player is ready, or takes it back.</summary>
    public void Play()
    {
        UpdatePlayButtonState(PlayButtonState.CoolDown);
        StopCooldown();
        StartCooldown(CoolDown, () => UpdatePlayButtonState(IsPlay ? PlayButtonState.Cancel : PlayButtonState.Play));
        if (IsSlave || StartupManager.CanPlay(Mode, Seats.Count))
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
        Room.ChangePlayerReady(Room.MyPlayerId, isReady);
    }

    /// <summary>The button waits for the next try.</summary>
    public void ResetState()
    {
        SetReady(false);
        UpdatePlayButtonState(PlayButtonState.Play);
    }

    public void CreateBot(int slot) => Dress(Room.CreateBot(slot));

    /// <summary>Lets somebody else play on this machine. False where nobody can sit down.</summary>
    public bool CreateHotSeat(int slot) => Dress(Room.CreateHotSeat(slot));

    /// <summary>Nobody should look like another one at the table.</summary>
    bool Dress(RoomPlayerInfo? seat)
    {
        if (seat == null)
            return false;
        var free = CharacterSet.Definitions.Where(pawn => pawn.IsAlwaysAvailable && Seats.All(other => other.IconId != pawn.ItemId));
        if (free.ToArray().GetRandom() is { } pawn)
            Room.UpdatePlayerProperty(seat.Id!, nameof(RoomPlayerInfo.IconId), pawn.ItemId);
        return true;
    }

    public void KickPlayer(int slot) => Room.RemovePlayerFromSlot(slot);

    /// <summary>Moves somebody to the seat beside the master, who plays with him.</summary>
    public void ToMyTeam(int slot)
    {
        if (Room.IsMaster)
            Room.SwapPlayers(1, slot);
    }

    /// <summary>Whether this client plays a seat: the player's own, or that of a bot or guest of his.</summary>
    public bool IsMine(RoomPlayerInfo seat) => seat.Id == Room.MyPlayerId || seat.OwnerId == Room.MyPlayerId;

    /// <summary>Gives a seat that this client plays the next pawn of the player's party, or the one before.</summary>
    public void StepPawn(int slot, int step)
    {
        if (Room.RoomPlayersSettings.GetRoomPlayerInfo(slot) is not { } seat || !IsMine(seat))
            return;
        if (seat.Id == Room.MyPlayerId)
        {
            // His choice holds for the next table too.
            string own = step > 0 ? CharacterIconIdProvider.GetNextIconId() : CharacterIconIdProvider.GetPrevIconId();
            Room.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.IconId), own);
            return;
        }
        string[] party = [.. SelectedCharactersProvider.Selection];
        if (party.Length > 0)
            Room.UpdatePlayerProperty(
                seat.Id!,
                nameof(RoomPlayerInfo.IconId),
                party[(Math.Max(0, Array.IndexOf(party, seat.IconId)) + step + party.Length) % party.Length]
            );
    }

    public void ChangeTeamMode() => Room.ChangeMode(mode => mode.ModeTwoWithTwo = !mode.ModeTwoWithTwo);

    public void ChangeTimeMode() =>
        Room.ChangeMode(mode => mode.TimeMode = mode.TimeMode == GameTimeMode.QuickGame ? GameTimeMode.NormalGame : GameTimeMode.QuickGame);

    public void ChangeBoosterMode() => Room.ChangeMode(mode => SetBoosters(mode, mode.GadgetsMode == GadgetsMode.NoGadgets));

    static void SetBoosters(GameModeSettings mode, bool isActive) =>
        mode.GadgetsMode = isActive ? GadgetsMode.Unrestricted : GadgetsMode.NoGadgets;

    /// <summary>Another board, with the rules that suit it.</summary>
    public void ChangeMap(IMapDefinition map)
    {
        if (map.Map == Mode.MapSettings.TableName)
            return;
        Room.ChangeMode(mode =>
        {
            mode.MapSettings.UpdateMapSettings(map);
            mode.ChosenRules = "";
            TakeUsualMode(mode, MatchContentLoader.Load(World, mode).Rules);
        });
    }

    public UserMapData GetMapData() => UserMapData.Of(World, Mode);

    /// <summary>Lets the table play by other rules.</summary>
    public void ChangeRules(RulesConfig rules) =>
        Room.ChangeMode(mode =>
        {
            mode.ChosenRules = RulesText.Write(rules);
            TakeUsualMode(mode, rules);
        });

    static void TakeUsualMode(GameModeSettings mode, RulesConfig rules)
    {
        mode.TimeMode = rules.DefaultGameModeSettings.TimeMode;
        SetBoosters(mode, rules.DefaultGameModeSettings.GadgetsMode != GadgetsMode.NoGadgets);
    }

    void OnSeatsChanged()
    {
        if (CanStart && !_isStarted)
        {
            if (Mode.ModeTwoWithTwo && Seats.Count < 4)
            {
                StartFailed.Raise(World, StartFailedReason.NotEnoughPlayers);
                return;
            }
            _isStarted = true;
            Room.CurrentRoomState = RoomState.ConfirmStart;
            StartupManager.Start(LogicAtomWindowLobby.WndWithoutBet);
            return;
        }
        OnRulesChanged();
    }

    void OnRulesChanged()
    {
        bool isOther = _rules != Rules;
        _rules = Rules;
        // Whoever was ready was so for other rules, or for company that has gone.
        if (!_isStarted && IsPlay && (isOther && !Room.IsMaster || Seats.Count <= 1))
            ResetState();
        _hostName = Room.RoomPlayersSettings.GetRoomPlayerInfo(Room.MasterPlayerId)?.DisplayedName ?? _hostName;
        Changed.Raise(World);
    }

    void OnPlayerDeleted(string id)
    {
        if (id == Room.MyPlayerId)
            Closed.Raise(World, Locales.GameUI.LobbyTxtKickYourself);
    }

    void OnNoSeat() => Closed.Raise(World, Locales.GameUI.LobbyTxtLaunchError);

    // The table was his.
    void OnMasterSwitched()
    {
        if (Room.CurrentRoomState == RoomState.Lobby)
            Closed.Raise(World, Locales.GameUI.LobbyMasterDisconnected(_hostName));
    }

    void OnDisconnected()
    {
        // A table inside this program needs no line.
        if (Room.RoomId == null && !_isStarted)
            StartupManager.LeaveGame(GameState.Disconnected);
    }

    void OnStartFailed()
    {
        _isStarted = false;
        if (!IsPlay)
            return;
        ResetState();
        StartFailed.Raise(World, StartFailedReason.Undefined);
    }
}
