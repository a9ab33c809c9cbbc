namespace Mercavia;

/// <summary>
/// The countdowns that services share with windows: whoever opens later finds by key what was started earlier. They go on while the
/// program sleeps.
/// </summary>
public interface ITimerManager<TKey, TId>
    where TKey : notnull
    where TId : notnull
{
    event EventHandler<Timer<TKey, TId>> TimerRemoved;

    /// <summary>Ends a timer before its time. It leaves with the next tick.</summary>
    void RemoveTimer((TKey Key, TId Id) key);

    /// <summary>Takes a timer in, in place of an earlier one with the same key.</summary>
    void AddTimer(Timer<TKey, TId> timer);

    Timer<TKey, TId>? GetTimer((TKey Key, TId Id) key);

    /// <summary>A timer that is made here still waits for <see cref="Timer{TKey,TId}.BeginInit"/> and <see cref="Timer{TKey,TId}.Start"/>.</summary>
    /// <param name="interval">Seconds.</param>
    Timer<TKey, TId> GetOrCreateTimer((TKey Key, TId Id) key, double interval);
}
