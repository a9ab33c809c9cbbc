using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>
/// Counts the seconds to a match down in a lobby, in step with the room's master. The Back key rests meanwhile. Listen anew before each
/// countdown: its end forgets all listeners.
/// </summary>
public sealed class StartMatchTimerHandler(IContext context) : Entity(context)
{
    const double StartMatchCountdown = 10;

    /// <summary>Seconds after it in which the match takes over from the lobby.</summary>
    const float Takeover = 5;

    /// <summary>So many seconds are counted aloud.</summary>
    const int Aloud = 5;

    static readonly (TypeOfTimer, string) TimerKeyStartMatch = (TypeOfTimer.WaitStartMatchTimer, "wait_start_match");

    Timer<TypeOfTimer, string>? _timer;
    IDisposable? _messages;
    Routine? _takeover;
    int _second;

    public event Action? TimerStarted;

    public event Action? TimerElapsed;

    /// <summary>Tells the seconds that are left.</summary>
    public event Action<double>? TimerChanged;

    /// <summary>A countdown is running.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Seconds to the match; endless while nobody counts.</summary>
    public double GetCurrentTime() => IsInitialized && _timer != null ? _timer.CurrentTime : int.MaxValue;

    public void Initialize()
    {
        if (IsInitialized)
            return;
        IsInitialized = true;
        _takeover?.Stop();
        Keys.Global.Back.Disable();
        _messages = Disposable.Combine(
            GameplayMessaging.Observe(MessageCode.RequestStartGameTimer, _ => SendTime()),
            GameplayMessaging.Observe<double>(MessageCode.UpdateStartGameTimer, OnTimeReceived)
        );
        if (!GameplayMessaging.IsMasterClient)
            GameplayMessaging.SendEvent(MessageCode.RequestStartGameTimer, 0, EventReceivers.Master);
        _timer = TimerManager.GetOrCreateTimer(TimerKeyStartMatch, StartMatchCountdown);
        _timer.Elapsed += OnElapsed;
        _timer.TimeChanged += OnTimeChanged;
        Begin(StartMatchCountdown);
        TimerStarted.Raise(World);
    }

    /// <summary>Stops counting. Nobody hears of it.</summary>
    public void Release()
    {
        if (!IsInitialized)
            return;
        IsInitialized = false;
        (TimerStarted, TimerElapsed, TimerChanged) = (null, null, null);
        _messages?.Dispose();
        _timer!.Elapsed -= OnElapsed;
        _timer.TimeChanged -= OnTimeChanged;
        if (_takeover is not { Ended: false })
            Keys.Global.Back.Enable();
    }

    void Begin(double seconds)
    {
        _timer!.Interval = seconds;
        _timer.BeginInit();
        _timer.Start();
    }

    void SendTime()
    {
        if (GameplayMessaging.IsMasterClient)
            GameplayMessaging.SendEvent(MessageCode.UpdateStartGameTimer, GetCurrentTime(), EventReceivers.Others);
    }

    void OnTimeReceived(string sender, double seconds)
    {
        // Nobody is kept waiting for ever.
        if (!GameplayMessaging.IsMasterClient && sender == StartupManager.CurrentRoomSettings?.MasterClientId && seconds < GetCurrentTime())
            Begin(Math.Max(0, seconds));
    }

    void OnTimeChanged(object? sender, double seconds)
    {
        int second = (int)Math.Ceiling(seconds);
        if (second != _second && second is > 0 and <= Aloud)
            AudioManager?.PlayFx(Sounds.Countdown);
        _second = second;
        TimerChanged.Raise(World, Math.Max(0, seconds));
    }

    void OnElapsed(object? sender, float seconds)
    {
        _takeover = CoroutineManager.WaitForSeconds(Takeover, Keys.Global.Back.Enable);
        TimerElapsed.Raise(World);
        Release();
    }
}
