namespace Mercavia;

/// <summary>The life of a step.</summary>
public enum TimelineState
{
    IsPrepared = 0,
    IsRunning = 1,
    IsOver = 2,
}

/// <summary>Something that is shown when its time comes.</summary>
public interface ITimelineItem
{
    TimelineState State { get; }

    void Run();
}

/// <summary>A step and when it is planned for, in seconds of game time.</summary>
public interface ITimelineData
{
    double StartTime { get; }

    double EndTime { get; }

    ITimelineItem Animation { get; }
}

public sealed record TimelineData(ITimelineItem Animation, double StartTime, double EndTime) : ITimelineData;

/// <summary>
/// Paces everything that a match shows. What the board tells becomes steps with planned times; nothing waits for anything else, order
/// comes from the times alone. <see cref="TimelineExtensions"/> plans them.
/// </summary>
public interface ITimeline
{
    /// <summary>Once a frame, when all that was due has been shown.</summary>
    event Action? TimeTick;

    double GetCurrentTime();

    /// <summary>When everything queued so far will have been shown; now, when it has been.</summary>
    double GetLastTweenEndTime();

    /// <summary>Queues a step. What is added while a frame's steps run is shown in the next frame at the earliest.</summary>
    void Add(ITimelineData data);

    /// <summary>Forgets all steps and takes the view down with it.</summary>
    void Release();
}
