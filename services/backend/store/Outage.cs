using System.Diagnostics;

namespace Mercavia.Services;

/// <summary>
/// Knows whether the store is out of reach. Each request would find that out by itself otherwise, and keep a thread for seconds.
/// </summary>
/// <param name="log">Hears when an outage begins, each minute that it goes on, and when it's over.</param>
sealed class Outage(Action<string> log)
{
    /// <summary>For which everybody goes on trying: a database that was just started anew is back by then.</summary>
    static readonly TimeSpan Grace = TimeSpan.FromSeconds(2);

    /// <summary>Between two who find out whether it's over.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(250);

    static readonly TimeSpan Minute = TimeSpan.FromMinutes(1);

    readonly Lock _lock = new();
    long _since,
        _tried,
        _told;
    int _refused;
    bool _isTrying;

    string Describe() => $"{Stopwatch.GetElapsedTime(_since).TotalSeconds:0} seconds. Requests refused meanwhile: {_refused}";

    /// <summary>Call it before asking the store.</summary>
    /// <exception cref="StoreException">There's no use in asking.</exception>
    public void Check()
    {
        if (Volatile.Read(ref _since) == 0)
            return;
        string? line = null;
        lock (_lock)
        {
            if (_since == 0 || Stopwatch.GetElapsedTime(_since) < Grace)
                return;
            // One may take long: a database can be frozen, too.
            if (!_isTrying && Stopwatch.GetElapsedTime(_tried) > Pause)
            {
                _isTrying = true;
                return;
            }
            _refused++;
            if (_told > 0 && Stopwatch.GetElapsedTime(_told) > Minute)
                (line, _told) = ($"The store has been out of reach for {Describe()}", Stopwatch.GetTimestamp());
        }
        if (line != null)
            log(line);
        throw new StoreException("The store is out of reach.") { IsOutage = true };
    }

    /// <summary>The store didn't answer.</summary>
    /// <param name="asked">When it was asked.</param>
    public void Note(Exception reason, long asked)
    {
        lock (_lock)
        {
            (_isTrying, _tried) = (false, Stopwatch.GetTimestamp());
            if (_since == 0)
                _since = asked;
            if (_told > 0 || Stopwatch.GetElapsedTime(_since) < Grace)
                return;
            _told = Stopwatch.GetTimestamp();
        }
        log($"The store is out of reach: {reason.InnerException?.Message ?? reason.Message}");
    }

    /// <summary>The store has answered.</summary>
    public void End()
    {
        if (Volatile.Read(ref _since) == 0)
            return;
        string? line = null;
        lock (_lock)
        {
            if (_told > 0)
                line = $"The store is back after {Describe()}";
            (_since, _refused, _isTrying, _told) = (0, 0, false, 0);
        }
        if (line != null)
            log(line);
    }
}
