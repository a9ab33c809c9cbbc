using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Reckoning and streams over a clock: the backend's, or any function that tells the current moment. The streams move with the frames
/// of the world whose code subscribes.
/// </summary>
public static class TimeProviderExtensions
{
    /// <summary>Milliseconds since 1970 in UTC. A moment without a zone counts as local time.</summary>
    public static long ToUnixTimestamp(this DateTime moment) =>
        (moment.ToUniversalTime() - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>Negative once the moment has passed.</summary>
    public static TimeSpan TillTime(this Func<DateTime> clock, DateTime moment) => moment - clock();

    public static TimeSpan TillTime(this ITimeProvider provider, DateTime moment) => TillTime(provider.GetTime, moment);

    public static Observable<Unit> EverySecond(this Func<DateTime> clock) => clock.EverySpan(TimeSpan.FromSeconds(1), clock());

    public static Observable<Unit> EverySecond(this ITimeProvider provider) => EverySecond(provider.GetTime);

    /// <summary>Once on the first frame, then whenever another whole span has passed since the start; a long gap counts once.</summary>
    public static Observable<Unit> EverySpan(this Func<DateTime> clock, TimeSpan span, DateTime start) =>
        Observable.Defer(() =>
        {
            long count = -1;
            return EveryFrame()
                .Where(_ =>
                {
                    long passed = (clock() - start).Ticks / span.Ticks;
                    if (passed <= count)
                        return false;
                    count = passed;
                    return true;
                });
        });

    public static Observable<Unit> EverySpan(this ITimeProvider provider, TimeSpan span, DateTime start) =>
        EverySpan(provider.GetTime, span, start);

    /// <summary>The time left, again and again. It goes on below zero.</summary>
    public static Observable<TimeSpan> CreateTimer(this Func<DateTime> clock, DateTime start, DateTime end, TimeSpan updateSpan) =>
        clock.EverySpan(updateSpan, start).Select(_ => clock.TillTime(end));

    /// <summary>The time left, every second.</summary>
    public static Observable<TimeSpan> CreateTimer(this ITimeProvider provider, DateTime start, DateTime end) =>
        CreateTimer(provider.GetTime, start, end, TimeSpan.FromSeconds(1));

    public static Observable<TimeSpan> CreateTimer(this ITimeProvider provider, DateTime end) =>
        provider.CreateTimer(provider.GetTime(), end);

    public static Observable<Unit> WaitUntil(this Func<DateTime> clock, DateTime moment) => clock.WaitFor(clock.TillTime(moment));

    public static Observable<Unit> WaitUntil(this ITimeProvider provider, DateTime moment) => WaitUntil(provider.GetTime, moment);

    /// <summary>Once, on the first frame when the span has passed.</summary>
    public static Observable<Unit> WaitFor(this Func<DateTime> clock, TimeSpan span)
    {
        var end = clock() + span;
        return EveryFrame().Where(_ => clock() >= end).Take(1);
    }

    public static Observable<Unit> WaitFor(this ITimeProvider provider, TimeSpan span) => WaitFor(provider.GetTime, span);

    static Observable<Unit> EveryFrame() =>
        Observable.EveryUpdate(
            (World.Current ?? throw new InvalidOperationException("Frames belong to a world, and none is running here")).Frames
        );
}
