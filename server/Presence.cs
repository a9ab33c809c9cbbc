namespace Mercavia.Server;

/// <summary>Knows whether clients are still about, and lets the server end only when none is.</summary>
/// <param name="linger">How long to wait for the next sign of life; null for ever.</param>
sealed class Presence(TimeSpan? linger)
{
    static readonly TimeSpan Interval = TimeSpan.FromSeconds(0.5);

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

    /// <summary>Completes when the last client has been gone for long enough.</summary>
    /// <param name="isBusy">There is something to do for those who have gone, too.</param>
    public async Task WaitForEnd(Func<bool> isBusy, CancellationToken cancel)
    {
        if (linger is not { } patience)
            return;
        while (!_over)
        {
            await Task.Delay(Interval, cancel);
            bool stays = isBusy();
            lock (_lock)
            {
                _silence = stays ? TimeSpan.Zero : _silence + Interval;
                _over = _silence > patience;
            }
        }
    }
}
