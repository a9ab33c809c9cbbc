/*
 * Each frame it runs the prepared steps whose start has come, in the order they were added rather
 * than by start time, then drops the finished ones and raises TimeTick.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The queue of a view's steps, on the view's own object.</summary>
public sealed class Timeline : Component, ITimeline
{
    readonly List<ITimelineData> _animationsList = [];

    public event Action? TimeTick;

    public double GetCurrentTime() => World.Clock.Time;

    public double GetLastTweenEndTime()
    {
        // Starting from now keeps the result out of the past when the list is empty or a step runs
        // beyond its planned end.
        double last = GetCurrentTime();
        foreach (var step in _animationsList)
            last = Math.Max(last, step.EndTime);
        return last;
    }

    public void Add(ITimelineData data) => _animationsList.Add(data);

    public void Release()
    {
        _animationsList.Clear();
        TimeTick = null;
        Object.Destroy();
        World.Log.Info("Timeline.Released");
    }

    protected override void OnUpdate()
    {
        // If a step releases the timeline, the list is suddenly empty, and the smaller bound ends
        // the loop.
        double now = GetCurrentTime();
        // A step can add others, and release the whole.
        for (int i = 0, count = _animationsList.Count; i < Math.Min(count, _animationsList.Count); i++)
            if (_animationsList[i] is { Animation: { State: TimelineState.IsPrepared } step, StartTime: var start } && start <= now)
                step.Run();
        _animationsList.RemoveAll(static step => step.Animation.State == TimelineState.IsOver);
        TimeTick?.Invoke();
    }
}
