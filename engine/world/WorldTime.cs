/*
 * Derives time from the clock's RealTime and keeps a list of armed timers, guarded by one lock.
 * Update picks the due ones once per frame and fires them in order of due time. Change, Dispose
 * and Fire edit the same list, so being in it is what makes a timer armed.
 */
namespace Mercavia.Engine;

/// <summary>The wall clock as the world lives it: it moves with the frames, so a test can let hours pass, and its timers fire between updates.</summary>
sealed class WorldTime(World world, DateTimeOffset start) : TimeProvider
{
    readonly Lock _lock = new();
    readonly List<Timer> _timers = new();

    public override DateTimeOffset GetUtcNow() => start.AddSeconds(world.Clock.RealTime);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>
    /// Counted in the unit that TimestampFrequency names: a RealTime of 1.5 gives 15,000,000.
    /// </summary>
    public override long GetTimestamp() => (long)(world.Clock.RealTime * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    internal void Update()
    {
        Timer[] due;
        double now = world.Clock.RealTime;
        lock (_lock)
        {
            if (_timers.Count == 0)
                return;
            // The small margin absorbs rounding in summed frame times. A timer armed in this frame
            // waits for a later one, even with a due time of zero.
            due = _timers.Where(timer => timer.Due <= now + 1e-6 && timer.Since < world.Clock.Frame).OrderBy(timer => timer.Due).ToArray();
        }
        // Fired outside the lock, so callbacks don't hold up other threads that change timers.
        foreach (var timer in due)
            timer.Fire(now);
    }

    sealed class Timer(WorldTime owner, Action callback) : ITimer
    {
        double _period;

        public double Due { get; private set; }
        public long Since { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (owner._lock)
            {
                owner._timers.Remove(this);
                // A negative time, such as Timeout.InfiniteTimeSpan, leaves the timer unarmed.
                if (dueTime < TimeSpan.Zero)
                    return true;
                Due = owner.World.Clock.RealTime + dueTime.TotalSeconds;
                Since = owner.World.Clock.Frame;
                _period = period > TimeSpan.Zero ? period.TotalSeconds : 0;
                owner._timers.Add(this);
            }
            return true;
        }

        public void Fire(double now)
        {
            lock (owner._lock)
            {
                // A callback earlier in this pass may have disposed it.
                if (!owner._timers.Contains(this))
                    return;
                if (_period > 0)
                    Due += _period;
                else
                    owner._timers.Remove(this);
            }
            owner.World.Guard(callback, static call => call());
        }

        public void Dispose()
        {
            lock (owner._lock)
                owner._timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }

    /// <summary>
    /// A primary constructor parameter is no member, so Timer reaches the world through this.
    /// </summary>
    World World => world;
}
