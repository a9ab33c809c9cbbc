using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Counts the seconds to a match down in a lobby, in step with the room service. The Back key rests from its end to the match. Listen anew before each
/// countdown: its end forgets all listeners.
/// </summary>
public sealed class StartMatchTimerHandler(IContext context) : Entity(context)
{
    const double StartMatchCountdown = 10;

    /// <summary>Seconds after it in which the match takes over from the lobby.</summary>
    const float Takeover = 5;

    /// <summary>So many seconds are counted aloud.</summary>
    const int Aloud = 5;

    /// <summary>When so many are left, the match takes along whoever loses his line.</summary>
    const int LastMoment = 2;

    static readonly (TypeOfTimer, string) TimerKeyStartMatch = (TypeOfTimer.WaitStartMatchTimer, "wait_start_match");

    Timer<TypeOfTimer, string>? _timer;
    Routine? _takeover;
    int _second;

    // Of the countdown that was shown last; null when nobody waits for its match any more.
    long? _end;

    public event Action? TimerStarted;

    public event Action? TimerElapsed;

    /// <summary>Tells the seconds that are left.</summary>
    public event Action<double>? TimerChanged;

    /// <summary>A countdown is running.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Whether it hasn't been shown yet, or goes on otherwise.</summary>
    public bool IsNews((long End, double Seconds) countdown) => _end != countdown.End;

    /// <summary>Seconds to the match; endless while nobody counts.</summary>
    public double GetCurrentTime() => IsInitialized && _timer != null ? _timer.CurrentTime : int.MaxValue;

    /// <param name="countdown">As the room has told it.</param>
    public void Initialize((long End, double Seconds) countdown)
    {
        _end = countdown.End;
        if (IsInitialized)
        {
            Begin(countdown.Seconds);
            return;
        }
        IsInitialized = true;
        if (_takeover is { Ended: false })
        {
            _takeover.Stop();
            Keys.Global.Back.Enable();
        }
        _timer = TimerManager.GetOrCreateTimer(TimerKeyStartMatch, StartMatchCountdown);
        _timer.Elapsed += OnElapsed;
        _timer.TimeChanged += OnTimeChanged;
        Begin(countdown.Seconds);
        TimerStarted.Raise(World);
    }

    /// <summary>Stops counting. Nobody hears of it.</summary>
    public void Release()
    {
        _end = null;
        if (!IsInitialized)
            return;
        IsInitialized = false;
        (TimerStarted, TimerElapsed, TimerChanged) = (null, null, null);
        _timer!.Elapsed -= OnElapsed;
        _timer.TimeChanged -= OnTimeChanged;
    }

    void Begin(double seconds)
    {
        _timer!.Interval = seconds;
        _timer.BeginInit();
        _timer.Start();
        // It tells it only after a second.
        OnTimeChanged(this, seconds);
    }

    void OnTimeChanged(object? sender, double seconds)
    {
        int second = (int)Math.Ceiling(seconds);
        if (second != _second && second is > 0 and <= Aloud)
            AudioManager?.PlayFx(Sounds.Countdown);
        if (second != _second && second == LastMoment && RealtimeMultiplayerBackend.IsInsideRoom)
            StartupManager.RememberCurrentRoom(isBeginning: true);
        _second = second;
        TimerChanged.Raise(World, Math.Max(0, seconds));
    }

    void OnElapsed(object? sender, float seconds)
    {
        Keys.Global.Back.Disable();
        _takeover = CoroutineManager.WaitForSeconds(Takeover, Keys.Global.Back.Enable);
        TimerElapsed.Raise(World);
        long? end = _end;
        Release();
        _end = end;
    }
}
