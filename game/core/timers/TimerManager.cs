namespace Mercavia;

/// <summary>
/// Ticks its timers with the game loop's fixed steps, and after a sleep with the time that no step has counted: a minimised program
/// goes on at a slower pace.
/// </summary>
public sealed class TimerManager<TKey, TId> : Entity, ITimerManager<TKey, TId>
    where TKey : notnull
    where TId : notnull
{
    readonly Dictionary<(TKey, TId), Timer<TKey, TId>> _timers = new();
    readonly List<Timer<TKey, TId>> _toAdd = new();
    double _countedAsleep;

    public TimerManager(IContext context)
        : base(context)
    {
        World.PauseChanged += paused => _countedAsleep = paused ? 0 : _countedAsleep;
        GameLoop.FixedTick += (_, seconds) =>
        {
            _countedAsleep += seconds;
            ProcessTick(seconds);
        };
        GameLoop.SleepTick += (_, seconds) => ProcessTick(Math.Max(0, seconds - _countedAsleep));
    }

    public event EventHandler<Timer<TKey, TId>>? TimerRemoved;

    public void RemoveTimer((TKey Key, TId Id) key)
    {
        if (GetTimer(key) is { } timer)
            timer.IsExpired = true;
    }

    public void AddTimer(Timer<TKey, TId> timer) => _toAdd.Add(timer);

    public Timer<TKey, TId>? GetTimer((TKey Key, TId Id) key)
    {
        TakeIn();
        return _timers.GetValueOrDefault(key);
    }

    public Timer<TKey, TId> GetOrCreateTimer((TKey Key, TId Id) key, double interval)
    {
        if (GetTimer(key) is { } known)
            return known;
        var timer = new Timer<TKey, TId>(interval, key, removeIfExpired: true);
        AddTimer(timer);
        return timer;
    }

    void TakeIn()
    {
        foreach (var timer in _toAdd)
            _timers[timer.Key] = timer;
        _toAdd.Clear();
    }

    void ProcessTick(double seconds)
    {
        TakeIn();
        if (_timers.Count == 0)
            return;
        var expired = new List<Timer<TKey, TId>>();
        // A copy: handlers look timers up, and that takes new ones in.
        foreach (var timer in _timers.Values.ToArray())
            if (timer is { IsExpired: true, RemoveIfExpired: true })
                expired.Add(timer);
            else
                timer.Tick(seconds);
        foreach (var timer in expired)
        {
            // A handler may have put a fresh timer in the expired one's place.
            if (_timers.GetValueOrDefault(timer.Key) != timer)
                continue;
            _timers.Remove(timer.Key);
            TimerRemoved?.Invoke(this, timer);
        }
    }
}
