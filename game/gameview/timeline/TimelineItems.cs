/*
 * A timeline reads each step's State to know whether to run or drop it: a callback is over when
 * its action returns, a delay by the clock, a tween when it has ended.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Calls something.</summary>
public sealed class TimelineItemCallback(Action action) : ITimelineItem
{
    public TimelineState State { get; private set; }

    public void Run()
    {
        State = TimelineState.IsRunning;
        action();
        State = TimelineState.IsOver;
    }
}

/// <summary>Lets time pass.</summary>
/// <param name="duration">In seconds.</param>
public sealed class TimelineItemDelay(ITimeline timeline, double duration) : ITimelineItem
{
    double? _startTime;

    /// <summary>
    /// Counts from the actual Run, not from the planned start: 2 seconds planned from 10 but run at
    /// 10.1 are over at 12.1.
    /// </summary>
    public TimelineState State =>
        _startTime is not { } start ? TimelineState.IsPrepared
        : timeline.GetCurrentTime() >= start + duration ? TimelineState.IsOver
        : TimelineState.IsRunning;

    public void Run() => _startTime = timeline.GetCurrentTime();
}

/// <summary>Plays a tween, which stands still until then.</summary>
public sealed class TimelineItemTween(Tween tweener) : ITimelineItem
{
    readonly Tween _tweener = tweener.Pause();
    bool _isPlayed;

    /// <summary>
    /// Ended is asked first, so a tween that has ended before its time is dropped without being
    /// run.
    /// </summary>
    public TimelineState State =>
        _tweener.Ended ? TimelineState.IsOver
        : _isPlayed ? TimelineState.IsRunning
        : TimelineState.IsPrepared;

    public void Run()
    {
        _isPlayed = true;
        _tweener.Play();
    }
}
