using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Paces everything that a match shows. What the board tells becomes steps with planned times; nothing waits for anything else, order
/// comes from the times alone. A step without a time of its own begins when the last one so far is planned to end.
/// </summary>
public sealed class Timeline : Component
{
    /// <summary>Times are seconds of game time.</summary>
    sealed record Step(double Start, double End, Action? Run)
    {
        public bool Begun { get; set; }
    }

    readonly List<Step> _steps = [];

    /// <summary>Once a frame, when all that was due has been shown.</summary>
    public event Action? TimeTick;

    public double GetCurrentTime() => World.Clock.Time;

    /// <summary>When everything queued so far will have been shown; now, when it has been.</summary>
    public double GetLastTweenEndTime()
    {
        double last = GetCurrentTime();
        foreach (var step in _steps)
            last = Math.Max(last, step.End);
        return last;
    }

    /// <summary>Calls something. What is added while a frame's steps run is shown in the next frame at the earliest.</summary>
    public void Add(Action action, double? startTime = null)
    {
        double start = startTime ?? GetLastTweenEndTime();
        _steps.Add(new Step(start, start, action));
    }

    /// <summary>Plays a tween; until then it stands still.</summary>
    public void Add(Tween tween, double? startTime = null)
    {
        double start = startTime ?? GetLastTweenEndTime();
        tween.Pause();
        _steps.Add(new Step(start, start + tween.FullDuration, tween.Play));
    }

    /// <summary>Keeps what is queued after it waiting.</summary>
    public void AddDelay(double duration)
    {
        double start = GetLastTweenEndTime();
        _steps.Add(new Step(start, start + duration, null));
    }

    /// <summary>Forgets all steps and takes the view down with it.</summary>
    public void Release()
    {
        _steps.Clear();
        TimeTick = null;
        Object.Destroy();
        World.Log.Info("Timeline.Released");
    }

    protected override void OnUpdate()
    {
        double now = GetCurrentTime();
        foreach (var step in _steps.FindAll(step => !step.Begun && step.Start <= now))
        {
            // Marked first: one that fails isn't tried again, and those behind it go on in the next frame.
            step.Begun = true;
            step.Run?.Invoke();
        }
        _steps.RemoveAll(step => step.Begun && step.End <= now);
        TimeTick?.Invoke();
    }
}
