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
    (GameTimeMode Time, bool Teams, GadgetsMode Gadgets) _rules;

    /// <summary>The table is gone.</summary>
    public event Action? Closed;

    /// <summary>Seats or rules changed.</summary>
    public event Action? Changed;

    public event Action<StartFailedReason>? StartFailed;

    IReadOnlyList<RoomPlayerInfo> Seats => Room.RoomPlayersSettings.RoomPlayerInfos;

    (GameTimeMode, bool, GadgetsMode) Rules => (Mode.TimeMode, Mode.ModeTwoWithTwo, Mode.GadgetsMode);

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
        StartupManager.StartFailed += OnStartFailed;
        UpdatePlayButtonState(PlayButtonState.Play);
    }

    public override void Release()
    {
        Room.PlayerPropertiesChanged -= OnSeatsChanged;
        Room.RoomPropertiesChanged -= OnRulesChanged;
        Room.PlayerDeleted -= OnPlayerDeleted;
        StartupManager.StartFailed -= OnStartFailed;
        base.Release();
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

    public void CreateBot(int slot) => Room.CreateBot(slot);

    public void CreateHotSeat(int slot) => Room.CreateHotSeat(slot);

    public void KickPlayer(int slot) => Room.RemovePlayerFromSlot(slot);

    /// <summary>Moves somebody to the seat beside the master, who plays with him.</summary>
    public void ToMyTeam(int slot)
    {
        if (Room.IsMaster)
            Room.SwapPlayers(1, slot);
    }

    public void ChangeTeamMode() => Room.ChangeMode(mode => mode.ModeTwoWithTwo = !mode.ModeTwoWithTwo);

    public void SetTimeMode(GameTimeMode time) => Room.ChangeMode(mode => mode.TimeMode = time);

    public void SetBoosters(bool isActive) =>
        Room.ChangeMode(mode => mode.GadgetsMode = isActive ? GadgetsMode.Unrestricted : GadgetsMode.NoGadgets);

    /// <summary>Another board, with the rules that suit it.</summary>
    public void ChangeMap(IMapDefinition map) =>
        Room.ChangeMode(mode =>
        {
            mode.MapSettings.UpdateMapSettings(map);
            if (ResourceManager.Load<RulesConfig>(mode.MapSettings.RulesName)?.DefaultGameModeSettings is not { } usual)
            {
                Log.Error($"Failed to set default game mode settings, rules config \"{mode.MapSettings.RulesName}\" is null");
                return;
            }
            mode.TimeMode = usual.TimeMode;
            mode.GadgetsMode = usual.GadgetsMode == GadgetsMode.NoGadgets ? GadgetsMode.NoGadgets : GadgetsMode.Unrestricted;
        });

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
        Changed.Raise(World);
    }

    void OnPlayerDeleted(string id)
    {
        if (id == Room.MyPlayerId)
            Closed.Raise(World);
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
