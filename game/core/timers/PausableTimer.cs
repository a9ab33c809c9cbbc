using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>A countdown of its own, frame by frame, that can stand still for a while.</summary>
public sealed class PausableTimer(World world) : IDisposable
{
    readonly Subject<Unit> _ended = new();
    IDisposable? _frames;
    float _timeLeft;
    bool _isPaused;

    public Observable<Unit> ObserveEnd => _ended;

    /// <param name="duration">Seconds of game time.</param>
    public void Start(float duration)
    {
        Stop();
        _timeLeft = duration;
        _frames = Observable.EveryUpdate(world.Frames).Subscribe(_ => OnFrame());
    }

    public void Pause() => _isPaused = true;

    public void Unpause() => _isPaused = false;

    /// <summary>The end is never reported then.</summary>
    public void Stop() => _frames?.Dispose();

    public void Dispose() => Stop();

    void OnFrame()
    {
        if (_isPaused)
            return;
        if (_timeLeft <= 0)
        {
            Stop();
            _ended.OnNext(Unit.Default);
            return;
        }
        _timeLeft -= world.Clock.Delta;
    }
}
