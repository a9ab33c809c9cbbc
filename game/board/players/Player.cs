using Mercavia.Engine;

namespace Mercavia;

/// <summary>A player of a match: his seat, his pawn, what he has, and what his turn still allows.</summary>
public sealed class Player
{
    // Until the log tells otherwise: his seat may be further than that by now.
    PlayerState _state = PlayerState.Connected;
    int _rollsAllowed;
    bool _isBankrupt;
    PlayerBehaviour? _behaviour;
    IDisplayHint _displayHint;

    /// <param name="money">What he starts with.</param>
    public Player(IRoomSettings room, int slotIndex, uint money)
    {
        NetPlayer = new NetPlayer(room, slotIndex);
        _displayHint = new DisplayHintDefault(this);
        PlayerInventory = new PlayerInventory(money);
    }

    public event Action? BankruptStateChanged;
    public event Action? PlayerStateChanged;
    public event Action? BehaviourChanged;

    /// <summary>He got the turn.</summary>
    public event Action? PlayerAwoken;

    public NetPlayer NetPlayer { get; }

    public PlayerInventory PlayerInventory { get; }

    public BonusesHolder BonusesHolder { get; } = new();

    /// <summary>His seat's id; empty while the room has no record of the seat.</summary>
    public string Id => NetPlayer.RoomInfo?.Id ?? "";

    /// <summary>Players of one team share it; without teams everybody has his own.</summary>
    public int Team => NetPlayer.TeamId;

    public PlayerColor Color => NetPlayer.Color;

    /// <summary>Who hasn't said what he wears has the pawn that everybody has.</summary>
    public string IconId =>
        NetPlayer.RoomInfo is not { } seat ? ""
        : string.IsNullOrEmpty(seat.IconId) ? PlayerGenerator.UsualPawn
        : seat.IconId;

    public string DiceId => NetPlayer.RoomInfo?.DiceId ?? "";

    public bool IsBot => NetPlayer.RoomInfo?.IsBot ?? true;

    /// <summary>A bot whom a member of the room has seated. He plays on when that member is gone.</summary>
    public bool IsSeatedBot => NetPlayer.RoomInfo is { IsBot: true, OwnerId.Length: > 0 };

    /// <summary>A person who plays at this machine: his decisions, windows and sounds belong here.</summary>
    public bool IsLocalPerson => NetPlayer.IsLocal && !IsBot;

    /// <summary>Where his pawn stands.</summary>
    public int CurrentCellId { get; set; }

    /// <summary>The place of his panel on the screen; 0 is this client's own.</summary>
    public int PlaceInView { get; set; }

    /// <summary>He started the match.</summary>
    public bool IsFirst { get; set; }

    /// <summary>His place in the rotation; -1 before the match has begun and after he went bankrupt.</summary>
    public int TurnOrder { get; set; } = -1;

    public uint LapsCount { get; private set; }

    public bool IsFirstRound => LapsCount == 0;

    /// <summary>Throws left in this turn.</summary>
    public int RollsAllowed
    {
        get => _rollsAllowed;
        set
        {
            World.Current?.Log.Info($"player {Id} rolls allowed: {value}");
            _rollsAllowed = value;
        }
    }

    /// <summary>Doubles thrown in this turn.</summary>
    public int EqualRollsInARow { get; set; }

    /// <summary>Turns that he is still held for, the running one included.</summary>
    public int RemainingTurnsArrested { get; set; }

    /// <summary>Throws until he may use the double booster again.</summary>
    public int BoosterDoubleCooldown { get; set; }

    /// <summary>Free boosters that he earned in the match.</summary>
    public int ExtraGadgets { get; set; }

    /// <summary>Boosters that he has used.</summary>
    public int SpendGadgets { get; set; }

    /// <summary>Those of them that weren't free, by item.</summary>
    public Dictionary<GadgetID, int> PaidGadgets { get; } = [];

    /// <summary>On free land.</summary>
    public int CitiesBuilt { get; set; }

    public int HotelsBuilt { get; set; }

    public bool CanBuildHotels => !PlayerInventory.HasCard(CardType.RoyalRevenge);

    public bool IsBankrupt
    {
        get => _isBankrupt;
        set
        {
            if (_isBankrupt == value)
                return;
            _isBankrupt = value;
            BankruptStateChanged?.Invoke();
        }
    }

    /// <summary>The how many-th of the match he went bankrupt; 0 while he plays.</summary>
    public int ExitNumber { get; set; }

    /// <summary>He was away for long when he went bankrupt, and hasn't come back: it was the bot in his place.</summary>
    public bool IsRuinedAway { get; set; }

    /// <summary>He is out, and may leave: the place to which he has played is his.</summary>
    public bool MayGo => IsBankrupt && !IsRuinedAway;

    /// <summary>
    /// Whether he is here, as the board knows it: the match's log changes it between two decisions, alike for all clients. Wins and places
    /// read this. Who may speak for him, and who plays him, reads his seat: see <see cref="NetPlayer.IsHere"/>.
    /// </summary>
    public PlayerState PlayerState
    {
        get => _state;
        set
        {
            if (_state == value)
                return;
            World.Current?.Log.Info($"Set player state: {value}");
            _state = value;
            // He sees it now, and is as free to go as others.
            IsRuinedAway &= value != PlayerState.Connected;
            PlayerStateChanged?.Invoke();
        }
    }

    /// <summary>When he lost his line or left, by the service's clock, as the match's log tells it. Null while he is here.</summary>
    public long? AwaySince { get; set; }

    /// <summary>The same for who has come back only to go again: whoever plays on without him needn't wait anew.</summary>
    public long? MissingSince { get; set; }

    /// <summary>When he was away so far, and has come back.</summary>
    public List<(long Since, long Back)> Absences { get; } = [];

    /// <summary>
    /// Since when he has waited for another one, or a time as long ago as he has: only while he was here himself. When all lose their lines at once, who is
    /// back first hasn't waited for anybody. Null while the other one is here.
    /// </summary>
    public long? FindWaitFor(Player other) => other.MissingSince is { } since ? since + CountAbsence(since, long.MaxValue) : null;

    /// <summary>Milliseconds for which he has waited for somebody who went then.</summary>
    public long CountWait(long since, long until) => until - since - CountAbsence(since, until);

    long CountAbsence(long since, long until) =>
        Absences.Sum(absence => Math.Max(0, Math.Min(absence.Back, until) - Math.Max(absence.Since, since)));

    public bool IsConnected => PlayerState is PlayerState.Connected or PlayerState.Reconnecting;

    /// <summary>Decides for him on this client; null where another client does.</summary>
    public PlayerBehaviour? PlayerBehaviour
    {
        get => _behaviour;
        set
        {
            _behaviour = value;
            BehaviourChanged?.Invoke();
        }
    }

    public bool IsVisibleHintBubble => _displayHint.IsVisible;

    public bool AreHudButtonsActive => !NetPlayer.IsBotOrHotSeat || IsBot;

    /// <summary>Gives him the turn, with one throw.</summary>
    public void AwakePlayer()
    {
        EqualRollsInARow = 0;
        RollsAllowed = 1;
        PlayerAwoken?.Invoke();
    }

    public void IncrementLaps() => LapsCount++;

    /// <summary>Changes who sees his hint bubble.</summary>
    public void HintDisplayStrategy(IDisplayHint hint) => _displayHint = hint;

    public bool IsThisPlayer(string id) => NetPlayer.RoomInfo?.IsThisPlayer(id) == true;

    public void Release()
    {
        BankruptStateChanged = BehaviourChanged = null;
        PlayerInventory.Release();
        BonusesHolder.Release();
        _behaviour?.Release();
        _behaviour = null;
    }

    public override string ToString() => $"Id: {Id}. is bot: {IsBot}. state: {PlayerState}. color: {Color}";
}
