using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The middle of the board, where one thing at a time is told: a throw, a payment, news, a window. Each has its time there. It stays for as long
/// as nothing follows, and leaves before the next one comes.
/// </summary>
public sealed class Stage(ITimeline timeline)
{
    Action? _leave;

    /// <summary>When the last one queued so far has been read.</summary>
    public double FreeFrom { get; private set; }

    /// <summary>Lets what is queued next wait until it has the stage for itself.</summary>
    /// <param name="approach">Seconds from its beginning until it gets there.</param>
    /// <returns>When it begins.</returns>
    public double Await(double approach = 0)
    {
        double last = timeline.GetLastTweenEndTime(),
            start = Math.Max(last, FreeFrom - approach);
        if (start > last)
            timeline.AddDelay(start - last);
        timeline.Add(Clear, start + approach - Pace.WindowOut);
        return start;
    }

    /// <summary>What begins at the end of the queue can be read for so many seconds. Other things on the board needn't wait for it.</summary>
    public void Keep(double seconds) => FreeFrom = timeline.GetLastTweenEndTime() + seconds;

    /// <summary>Something comes onto the stage now.</summary>
    /// <param name="leave">Takes it away, if it's still there.</param>
    public void Enter(Action leave) => _leave = leave;

    /// <summary>Sends away whatever is there.</summary>
    public void Clear()
    {
        var leave = _leave;
        _leave = null;
        leave?.Invoke();
    }
}
