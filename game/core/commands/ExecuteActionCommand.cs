/*
 * Wraps an action as a command: OnExecute calls Run directly or through a one-shot timer on the
 * world's time, and Run completes the command once the action has returned. Completing or
 * disposing drops a pending timer.
 */
using System.Globalization;
using R3;

namespace Mercavia;

/// <summary>Runs an action at once or after a delay. Disposed or completed earlier, it never runs it.</summary>
public sealed class ExecuteActionCommand(IContext context, Action action) : Command(context)
{
    TimeSpan? _delay;
    IDisposable? _timer;

    public ExecuteActionCommand WithDelay(TimeSpan delay)
    {
        // Zero passes and still goes through the timer.
        if (delay < TimeSpan.Zero)
            throw new ArgumentException(
                string.Format(CultureInfo.InvariantCulture, "delay for action execute must be positive. current: {0}", delay)
            );
        _delay = delay;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        // Drops a timer still pending from an earlier start, so that two can't both run the
        // action.
        StopTimer();
        if (_delay is not { } delay)
            Run();
        else
            _timer = Observable.Timer(delay, World.Time).Subscribe(_ => Run());
    }

    protected override void OnComplete() => StopTimer();

    protected override void OnDispose() => StopTimer();

    void Run()
    {
        action();
        Complete();
    }

    void StopTimer()
    {
        _timer?.Dispose();
        _timer = null;
    }
}
