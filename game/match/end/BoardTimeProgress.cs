/*
 * Checks the clock each frame but publishes only when another whole second has passed, until zero
 * ends the countdown.
 */
using R3;

namespace Mercavia;

/// <summary>The match clock that players see: the time left, falling once a second by the server's clock. It ends nothing.</summary>
public sealed class BoardTimeProgress(TimeProvider time, FrameProvider frames) : ReactiveProperty<TimeSpan>
{
    IDisposable? _countdown;

    public DateTimeOffset StartedAt { get; private set; }

    public void Start(TimeSpan duration)
    {
        // Otherwise an earlier countdown would go on writing Value beside the new one.
        Stop();
        StartedAt = time.GetUtcNow();
        Value = duration;
        // No elapsed second equals -1, so the first frame publishes too.
        long shown = -1;
        _countdown = Observable
            .EveryUpdate(frames)
            .Subscribe(_ =>
            {
                var passed = time.GetUtcNow() - StartedAt;
                long seconds = (long)passed.TotalSeconds;
                if (seconds == shown)
                    return;
                shown = seconds;
                // Of 90 seconds, a frame at 3.02 leaves 86.98; one at 90.4 gives zero, never less.
                Value = passed < duration ? duration - passed : TimeSpan.Zero;
                if (Value == TimeSpan.Zero)
                    Stop();
            });
    }

    public void Stop() => _countdown?.Dispose();

    protected override void DisposeCore() => Stop();
}
