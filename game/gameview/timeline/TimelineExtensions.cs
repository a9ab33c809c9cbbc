using Mercavia.Engine;

namespace Mercavia;

/// <summary>Plans steps. One without a time of its own begins when the last one so far is planned to end.</summary>
public static class TimelineExtensions
{
    public static void Add(this ITimeline timeline, ITimelineItem item, double time, double duration) =>
        timeline.Add(new TimelineData(item, time, time + duration));

    public static void Add(this ITimeline timeline, Action action, double? startTime = null) =>
        timeline.Add(new TimelineItemCallback(action), startTime ?? timeline.GetLastTweenEndTime(), 0);

    public static void Add<T>(this ITimeline timeline, Action<T> action, T parameter, double? startTime = null) =>
        timeline.Add(() => action(parameter), startTime);

    public static void Add(this ITimeline timeline, Tween tweener, double startTime) =>
        timeline.Add(new TimelineItemTween(tweener), startTime, tweener.FullDuration);

    /// <summary>Keeps what is queued after it waiting.</summary>
    public static void AddDelay(this ITimeline timeline, double duration) =>
        timeline.Add(new TimelineItemDelay(timeline, duration), timeline.GetLastTweenEndTime(), duration);
}
