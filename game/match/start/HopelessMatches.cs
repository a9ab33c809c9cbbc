using Mercavia.Engine;

namespace Mercavia;

/// <summary>Matches that this program can't play, or into which it isn't let any more. The next one may try again.</summary>
sealed class HopelessMatches(World world)
{
    /// <summary>So often the game fails within so many seconds, or doesn't get back into the same match. Then that's one of them.</summary>
    const int MostFailures = 3;

    /// <inheritdoc cref="MostFailures"/>
    const double FailureSpan = 60;

    // When that was lately.
    readonly Queue<double> _failures = [];

    // Into which matches he didn't get back, and how often.
    readonly Dictionary<string, int> _vainReturns = [];

    /// <param name="id">As in <see cref="StartupManager.IdForJoin"/>.</param>
    public bool Contains(string id) => _vainReturns.GetValueOrDefault(id) >= MostFailures;

    /// <summary>He didn't get back into it, though the line holds.</summary>
    public void NoteVainReturn(string id) => _vainReturns[id] = _vainReturns.GetValueOrDefault(id) + 1;

    /// <summary>The game has failed in it, though the line holds. True when it's one of them now.</summary>
    public bool NoteFailure(string id)
    {
        double now = world.Clock.RealTime;
        _failures.Enqueue(now);
        while (now > _failures.Peek() + FailureSpan)
            _failures.Dequeue();
        if (_failures.Count < MostFailures)
            return false;
        _vainReturns[id] = MostFailures;
        return true;
    }
}
