using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// How two friends come to play against two others. Each says for himself that he plays. Then the room service seats them with another such pair, and counts
/// down to the match. Until it begins they see the others at their own table, and stay there if those go.
/// </summary>
public class TeamClientBehaviour : Entity, IDisposable
{
    string? _friendUserId;

    // What the player has said that he plays for; null while he doesn't.
    string? _agreed;
    bool _isDisposed;

    public TeamClientBehaviour(IContext context, RoomSettings room)
        : base(context)
    {
        RoomSettings = room;
        room.PlayerPropertiesChanged += OnSeatsChanged;
        room.RoomPropertiesChanged += OnTableChanged;
        BetManager.BetConfirmed += OnBetConfirmed;
        FindFriend();
        CheckChips();
    }

    /// <summary>Whether the countdown is seen, and the seconds that are left.</summary>
    public event Action<bool, double>? CountdownChanged;

    /// <summary>He can't pay: he isn't ready after all.</summary>
    public event Action? ReadyFailed;

    /// <summary>They play for something else than he has agreed to, or he has another friend.</summary>
    public event Action? TermsChanged;

    /// <summary>The player wants to play.</summary>
    public bool IsReady
    {
        get => _agreed != null;
        set
        {
            if (IsReady == value)
                return;
            _agreed = value ? Terms : null;
            Log.Info($"{GetType().Name}. Ready state changed: {value}");
            Tell();
            if (value)
                BetManager.ReadyToStart(RoomSettings.GameModeSettings);
            else
                BetManager.CancelReadyToStart();
        }
    }

    /// <summary>What is played, and for how much.</summary>
    string Terms => $"{RoomSettings.GameModeSettings.IsForChips} {RoomSettings.GameModeSettings.Terms}";

    public bool IsCountingDown { get; private set; }

    protected RoomSettings RoomSettings { get; }

    /// <summary>The other one of the pair; null when he isn't there.</summary>
    protected RoomMember? Friend =>
        Client.Room is { } room && room.Find(room.OwnNumber) is { } own
            ? room.Members.FirstOrDefault(member => member.UserId == _friendUserId)
                ?? room.Members.FirstOrDefault(member => member != own && member.Seat / 2 == own.Seat / 2)
            : null;

    /// <inheritdoc cref="Friend"/>
    public RoomPlayerInfo? FriendSeat =>
        RoomSettings.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => seat.GameServiceId == _friendUserId);

    /// <summary>His line is gone, and his seat waits for him.</summary>
    public bool IsFriendAway => Friend is { IsInactive: true };

    protected RoomClient Client => Context.Get<RoomClient>()!;

    public virtual void Dispose()
    {
        _isDisposed = true;
        DropCountdown();
        BetManager.BetConfirmed -= OnBetConfirmed;
        if (IsReady && RoomSettings.CurrentRoomState < RoomState.ConfirmStart && !StartupManager.IsLedBack)
            BetManager.CancelReadyToStart();
        RoomSettings.PlayerPropertiesChanged -= OnSeatsChanged;
        RoomSettings.RoomPropertiesChanged -= OnTableChanged;
        (CountdownChanged, ReadyFailed, TermsChanged) = (null, null, null);
    }

    /// <summary>Whoever owes chips plays for none.</summary>
    void CheckChips()
    {
        var check = CloudScripts.ValidateNotNegativeChips.MakeSeveralAttempts();
        GameService.ExecuteCloudScript(
            check.OnFailure(error =>
            {
                Log.Error(error);
                // A backend that is away says nothing of his chips.
                if (!_isDisposed && check.Error == null)
                    StartupManager.LeaveGame(GameState.MainMenu);
            })
        );
    }

    /// <summary>An answer that was lost changes nothing: when the match begins his purse is asked.</summary>
    void OnBetConfirmed(GameInfo? stake)
    {
        if (BetManager.LastAnswer == StakeAnswer.Refused)
            ReadyFailed.Raise(World);
    }

    /// <summary>Others see then whether he plays.</summary>
    void Tell() => RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, IsReady);

    /// <summary>Whoever sits beside the player.</summary>
    void FindFriend()
    {
        string? before = _friendUserId;
        _friendUserId = Friend?.UserId;
        if (_agreed != null && before != null && _friendUserId != null && _friendUserId != before)
            TermsChanged.Raise(World);
    }

    /// <summary>He was cut off for a moment. The room may have missed what he said last.</summary>
    public void OnBack()
    {
        if (_agreed == null || _agreed == Terms)
            Tell();
    }

    protected virtual void OnSeatsChanged()
    {
        if (RoomSettings.CurrentRoomState >= RoomState.ConfirmStart || Client.Room == null)
            return;
        FindFriend();
        if (_agreed != null && _agreed != Terms)
        {
            Log.Error($"Here they play for {Terms}, not {_agreed}");
            TermsChanged.Raise(World);
        }
        if (IsReady && RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { IsReady: false })
        {
            // His line may have swallowed it. Or he can't pay any more, and hears that now.
            Tell();
            if (BetManager.LastAnswer == StakeAnswer.Confirmed)
                BetManager.ReadyToStart(RoomSettings.GameModeSettings);
        }
        if (RoomSettings.Countdown is { } countdown)
            ShowCountdown(countdown);
        else
            DropCountdown();
    }

    void ShowCountdown((long End, double Seconds) countdown)
    {
        if (!StartMatchTimerHandler.IsNews(countdown))
            return;
        if (!IsCountingDown)
        {
            IsCountingDown = true;
            StartMatchTimerHandler.TimerChanged += OnTimerChanged;
            StartMatchTimerHandler.TimerElapsed += () => CountdownChanged.Raise(World, true, 0);
            // If the program ends, he has to find back to his friend, or to his stake.
            StartupManager.RememberCurrentRoom();
        }
        StartMatchTimerHandler.Initialize(countdown);
    }

    void OnTimerChanged(double seconds) => CountdownChanged.Raise(World, true, seconds);

    void OnTableChanged()
    {
        // Who has thought better of it may be too late.
        if (RoomSettings.CurrentRoomState == RoomState.ConfirmStart)
            Start();
        else
            OnSeatsChanged();
    }

    void Start()
    {
        RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
        StartMatchTimerHandler.Release();
        StopCounting();
        StartupManager.RememberCurrentRoom();
        StartupManager.StartIfAllReady(LogicAtomWindowLobby.WndWithBetAndFriend);
    }

    void DropCountdown()
    {
        if (!IsCountingDown)
            return;
        StartMatchTimerHandler.Release();
        StopCounting();
        if (!StartupManager.IsLedBack)
            StartupManager.ForgetCurrentRoom();
    }

    void StopCounting()
    {
        IsCountingDown = false;
        StartMatchTimerHandler.TimerChanged -= OnTimerChanged;
        CountdownChanged.Raise(World, false, 0);
    }
}
