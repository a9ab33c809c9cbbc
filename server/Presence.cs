using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Knows whether clients are still about, and lets the server end only when none is.</summary>
/// <param name="linger">How long to wait for the next sign of life; null for ever.</param>
sealed class Presence(TimeSpan? linger)
{
    static readonly TimeSpan Interval = TimeSpan.FromSeconds(0.5);

    /// <summary>In which everybody else who is about has given a sign.</summary>
    static readonly TimeSpan RollCall = 2 * LocalServer.Heartbeat;

    readonly Lock _lock = new();

    // Only while this program runs: nobody could give a sign when the machine slept.
    TimeSpan _silence;
    bool _over;

    /// <summary>Notes a sign of life. False when it comes too late: the server is already ending.</summary>
    public bool Greet()
    {
        lock (_lock)
        {
            _silence = TimeSpan.Zero;
            return !_over;
        }
    }

    /// <summary>A client has closed, and its player may want to move or replace the program. If nobody else is about, the server ends soon.</summary>
    public void TakeLeave()
    {
        lock (_lock)
            if (linger - RollCall is { } soon && soon > _silence)
                _silence = soon;
    }

    /// <summary>Completes when the last client has been gone for long enough.</summary>
    /// <param name="isInUse">Somebody plays, even if he gives no signs.</param>
    public async Task WaitForEnd(Func<bool> isInUse, CancellationToken cancel)
    {
        if (linger is not { } patience)
            return;
        while (!_over)
        {
            await Task.Delay(Interval, cancel);
            bool stays = isInUse();
            lock (_lock)
            {
                _silence += Interval;
                _over = _silence > patience && !stays;
            }
        }
    }
}
