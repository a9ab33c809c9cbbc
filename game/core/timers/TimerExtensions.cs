/*
 * Takes the handler off Elapsed before calling it, so a timer with AutoReset reports just its next
 * end; a missing timer is ignored.
 */
namespace Mercavia;

/// <summary>Listens to one end of a countdown only.</summary>
public static class TimerExtensions
{
    public static void OnElapsed<TKey, TId>(this Timer<TKey, TId>? timer, Action<float> handler)
        where TKey : notnull
        where TId : notnull
    {
        if (timer == null)
            return;
        void Once(object? sender, float seconds)
        {
            timer.Elapsed -= Once;
            handler(seconds);
        }
        timer.Elapsed += Once;
    }
}
