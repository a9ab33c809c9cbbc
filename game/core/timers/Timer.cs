using Mercavia.Engine;

namespace Mercavia;

/// <summary>A countdown in seconds. Make it, listen, call <see cref="BeginInit"/> and <see cref="Start"/>, and hand it to the timer manager.</summary>
/// <param name="interval">Length of one countdown.</param>
/// <param name="removeIfExpired">Whether the manager lets go of it when it is over.</param>
public sealed class Timer<TKey, TId>(double interval, (TKey Key, TId Id) key, bool removeIfExpired)
    where TKey : notnull
    where TId : notnull
{
    double _progressTime;

    public Timer(double interval, TKey key, TId id, bool removeIfExpired)
        : this(interval, (key, id), removeIfExpired) { }

    /// <summary>Nothing is left. Tells the seconds that were counted, those beyond the end too.</summary>
    public event EventHandler<float>? Elapsed;

    /// <summary>The part that is done, from 0 to 1.</summary>
    public event EventHandler<double>? Progress;

    public event EventHandler<(TKey Key, TId Id)>? TimerStarted;

    public event EventHandler<(TKey Key, TId Id)>? TimerStopped;

    /// <summary>The seconds that are left.</summary>
    public event EventHandler<double>? TimeChanged;

    public (TKey Key, TId Id) Key { get; } = key;

    public bool IsExpired { get; set; }

    /// <summary>Starts anew each time it has elapsed.</summary>
    public bool AutoReset { get; set; }

    public bool Enabled { get; set; }

    public double Interval { get; set; } = interval;

    /// <summary>Seconds between two reports of <see cref="Progress"/> and <see cref="TimeChanged"/>; 0 reports every tick.</summary>
    public double IntervalProgress { get; set; } = 1;

    /// <summary>Seconds left.</summary>
    public double CurrentTime { get; set; }

    public bool RemoveIfExpired { get; } = removeIfExpired;

    public void BeginInit()
    {
        IsExpired = false;
        CurrentTime = Interval;
        _progressTime = IntervalProgress;
    }

    public void Close() => IsExpired |= !AutoReset;

    public void Start()
    {
        Enabled = true;
        TimerStarted?.Invoke(this, Key);
    }

    public void Stop()
    {
        Enabled = false;
        TimerStopped?.Invoke(this, Key);
    }

    /// <summary>Lets seconds pass, many at once after a sleep.</summary>
    public void Tick(double seconds)
    {
        if (!Enabled)
            return;
        CurrentTime -= seconds;
        if (CurrentTime <= 0)
        {
            float counted = (float)(Interval - CurrentTime);
            if (AutoReset)
                BeginInit();
            else
                Close();
            Elapsed?.Invoke(this, counted);
        }
        if (IntervalProgress > 0)
        {
            // Reports keep the rhythm of the frames, however long the program slept.
            _progressTime -= World.Current?.Clock.Delta ?? seconds;
            // Many small steps must add up to the second.
            if (_progressTime > 1e-6)
                return;
            _progressTime = IntervalProgress;
        }
        Progress?.Invoke(this, 1 - CurrentTime / Interval);
        TimeChanged?.Invoke(this, CurrentTime);
    }
}
