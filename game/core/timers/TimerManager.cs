namespace Mercavia;

/// <summary>Ticks its timers with the game loop's fixed steps, and once with the time slept away.</summary>
public sealed class TimerManager<TKey, TId> : Entity, ITimerManager<TKey, TId>
    where TKey : notnull
    where TId : notnull
{
    readonly Dictionary<(TKey, TId), Timer<TKey, TId>> _timers = new();
    readonly List<Timer<TKey, TId>> _toAdd = new();

    public TimerManager(IContext context)
        : base(context)
    {
        GameLoop.FixedTick += ProcessTick;
        GameLoop.SleepTick += ProcessTick;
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

    void ProcessTick(object? sender, double seconds)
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
