namespace Mercavia.Server;

/// <summary>Knows whether clients are still about, and lets the server end only when none is.</summary>
/// <param name="linger">How long to wait for the next sign of life; null for ever.</param>
sealed class Presence(TimeSpan? linger)
{
    readonly Lock _lock = new();
    long _lastSign = Environment.TickCount64;
    bool _over;

    /// <summary>Notes a sign of life. False when it comes too late: the server is already ending.</summary>
    public bool Greet()
    {
        lock (_lock)
        {
            _lastSign = Environment.TickCount64;
            return !_over;
        }
    }

    /// <summary>Completes when the last client has been gone for long enough.</summary>
    public async Task WaitForEnd(CancellationToken cancel)
    {
        if (linger is not { } patience)
            return;
        while (true)
        {
            await Task.Delay(TimeSpan.FromSeconds(0.5), cancel);
            lock (_lock)
            {
                _over = Environment.TickCount64 - _lastSign > patience.TotalMilliseconds;
                if (_over)
                    return;
            }
        }
    }
}
