namespace Mercavia.Services;

/// <summary>
/// The time by which everything in a store is counted and paid. It follows a clock that all servers of the store share, and looks at it now and
/// then; in between it goes on by itself. So a jump of that clock can be told from time that has passed: it's put into the log, and not believed
/// before it has lasted for a while.
/// </summary>
/// <param name="machine">Measures how much time has passed.</param>
sealed class StoreClock(TimeProvider machine, Action<string> log) : TimeProvider
{
    /// <summary>Between two looks at the other clock.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);

    /// <summary>What differs by no more is followed at once.</summary>
    static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(10);

    /// <summary>Time services that went wrong have mostly found back by then.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    readonly Lock _lock = new();
    DateTimeOffset _time,
        _told;
    long? _looked;
    long _set,
        _jumped;
    TimeSpan? _jump;

    /// <summary>It never goes back, unless the other clock was set back for good.</summary>
    public override DateTimeOffset GetUtcNow()
    {
        lock (_lock)
            return TimeAt(machine.GetTimestamp());
    }

    DateTimeOffset TimeAt(long stamp) => _time + machine.GetElapsedTime(_set, stamp) is var time && time > _told ? time : _told;

    public void FollowMachine() => Follow(machine.GetUtcNow);

    /// <summary>Looks at the clock to be followed, if it's time for that.</summary>
    public void Follow(Func<DateTimeOffset> ask)
    {
        long asked = machine.GetTimestamp();
        lock (_lock)
        {
            if (_looked is { } last && machine.GetElapsedTime(last, asked) < Pause)
                return;
            _looked = asked;
        }
        var answer = ask();
        lock (_lock)
            Compare(answer, asked, machine.GetTimestamp());
    }

    /// <param name="earliest">The answer may have been on its way for as long as it took.</param>
    /// <param name="stamp">Of now. On a busy machine a later one would be another time.</param>
    void Compare(DateTimeOffset earliest, long asked, long stamp)
    {
        var latest = earliest + machine.GetElapsedTime(asked, stamp);
        var now = TimeAt(stamp);
        var right =
            now < earliest ? earliest
            : now > latest ? latest
            : now;
        bool isFirst = _time == default,
            isJump = !isFirst && (right - now).Duration() > Tolerance;
        if (isJump && !Believe(now, right))
            return;
        if (!isJump && _jump != null)
            log("The clock is right again");
        _jump = null;
        (_time, _set, _told) = (right, stamp, isFirst || isJump ? right : now);
    }

    /// <summary>Whether a jump has lasted long enough.</summary>
    bool Believe(DateTimeOffset now, DateTimeOffset right)
    {
        var jump = right - now;
        if (_jump is { } last && (jump - last).Duration() <= Tolerance)
        {
            if (machine.GetElapsedTime(_jumped) < Patience)
                return false;
            log($"The clock stays where it jumped: it's {right:u} from now on, no longer {now:u}");
            return true;
        }
        (_jump, _jumped) = (jump, machine.GetTimestamp());
        log(
            $"The clock has jumped from {now:u} to {right:u}. The server doesn't follow it, unless it stays there for {Patience.TotalMinutes} minutes"
        );
        return false;
    }
}
