/*
 * Passes the engine's updates on as Tick and FixedTick while IsRun is set. A change of pause goes
 * another way: the provider is asked for server time, falling asleep keeps that moment in
 * _pausedAt, and waking subtracts it to raise SleepTick.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns the frames of its world into the beats of the game.</summary>
public sealed class GameLoop : Component, IGameLoop
{
    DateTime? _pausedAt;
    ServerTimeProvider? _serverTime;

    public event EventHandler<double>? FixedTick;
    public event EventHandler<double>? SleepTick;
    public event EventHandler<double>? Tick;

    public bool IsRun { get; private set; }

    public void Run() => IsRun = true;

    public void SetServerTimeProvider(ServerTimeProvider provider) => _serverTime = provider;

    protected override void OnCreate() => World.PauseChanged += OnPauseChanged;

    protected override void OnDestroy() => World.PauseChanged -= OnPauseChanged;

    protected override void OnUpdate()
    {
        if (IsRun)
            Tick?.Invoke(this, World.Clock.Delta);
    }

    protected override void OnFixedUpdate()
    {
        if (IsRun)
            FixedTick?.Invoke(this, Clock.FixedStep);
    }

    void OnPauseChanged(bool paused) => _serverTime?.Invoke(paused ? FallAsleep : WakeUp);

    void FallAsleep(DateTime serverTime)
    {
        _pausedAt = serverTime.ToLocalTime();
        World.Log.Info($"Going to sleep {_pausedAt}");
    }

    void WakeUp(DateTime serverTime)
    {
        var now = serverTime.ToLocalTime();
        // Asleep at 12:00:00 and awake at 12:01:30 gives 90 seconds. With no recorded pause the
        // moment is compared with itself, which gives zero. The record is cleared even when IsRun
        // is false and nobody is told.
        var away = now - (_pausedAt ?? now);
        // The next waking may come without a pause that was recorded, and this sleep must not count twice.
        _pausedAt = null;
        World.Log.Info($"Came back: {now}");
        World.Log.Info($"Time passed: {away}");
        if (IsRun)
            SleepTick?.Invoke(this, away.TotalSeconds);
    }
}
