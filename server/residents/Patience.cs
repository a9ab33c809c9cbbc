using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>How long the people at a table wait for the next resident. Whoever comes and goes there changes little about that.</summary>
sealed class Patience(double now)
{
    /// <summary>Seconds after which one comes, however many others look in and go again.</summary>
    const double Longest = 40;

    /// <summary>Seconds without an arrival before the first one comes: when nobody else is online, and when others may still come.</summary>
    const double Alone = 5,
        InCompany = 20;

    /// <summary>Seconds more for whoever may be inviting a friend.</summary>
    const double Invitation = 8;

    /// <summary>Seconds without them after which they have been away.</summary>
    const double Absence = 1.5;

    /// <summary>Seconds in which another pair comes before residents, once two friends look for one.</summary>
    const double Courtesy = 8;

    /// <summary>Seconds for which nobody else comes to a host who has sent one away.</summary>
    const double Rebuff = 60;

    double _latest;

    // When they last waited.
    double _seen = now;

    // Two friends have begun to look for two others.
    bool _hasAwaitedPair;

    /// <summary>Who wait there; below 0 before anybody has looked.</summary>
    public int People { get; private set; } = -1;

    /// <summary>When the next one comes.</summary>
    public double Until { get; private set; }

    /// <summary>The same where others need them more.</summary>
    public double UntilSpared => Math.Max(Until, _latest);

    /// <summary>They had one, and did nothing: nobody else is called home for them.</summary>
    public bool IsIdle { get; set; }

    /// <param name="online">How many people are about.</param>
    public void Update(HostTable table, int online, double now)
    {
        if (People != table.People)
        {
            if (table.People == 0 || People < 0)
                _latest = now + Longest;
            // They may have begun to wait elsewhere, or before this process did.
            double waited = People < 0 || !table.IsForFriends ? table.Room.Waited : 0;
            (People, IsIdle) = (table.People, false);
            double wait = (online > People ? InCompany : Alone) + (table.IsForFriends && People == 1 ? Invitation : 0) - waited;
            Until = Math.Min(now + wait, _latest);
        }
        // Somebody may have been brought from table to table, as others broke off their counts there.
        double latest = now - table.Room.Waited + Longest;
        bool isPutOff = _latest > now + Longest;
        if (!isPutOff && latest < _latest - Absence)
            (_latest, Until) = (latest, Math.Min(Until, latest));
        // However long the two have sat together: the others may look for such a pair only now.
        if (table.AwaitsPair && !_hasAwaitedPair && online > People)
            Until = Math.Max(Until, now + Courtesy);
        _hasAwaitedPair = table.AwaitsPair;
    }

    /// <summary>They still wait.</summary>
    public void See(double now)
    {
        // Whoever was away for a while has met others, who have broken it off.
        _hasAwaitedPair |= now > _seen + Absence;
        _seen = now;
    }

    /// <summary>They have been away for so long that they begin anew.</summary>
    public bool IsForgotten(double now) => now >= _seen + Longest;

    /// <summary>Nobody comes for so many seconds.</summary>
    public void Pause(double seconds, double now) => Until = now + seconds;

    /// <summary>For a while nobody comes to them.</summary>
    public void PutOff(double now) => Until = _latest = now + Rebuff;
}
