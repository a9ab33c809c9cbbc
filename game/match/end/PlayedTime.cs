namespace Mercavia;

/// <summary>
/// How long a match has been played, from its first decision on, by the service's time of each. All clients have the same ones, so that all end the
/// match after the same turn. Pauses count in full, however long: nobody keeps a match open by deciding late.
/// </summary>
/// <param name="longestStep">What a decision takes at most, with all that is shown around it.</param>
public sealed class PlayedTime(TimeSpan duration, TimeSpan longestStep)
{
    long? _first,
        _heard;

    /// <summary>The first decision was made, at this time.</summary>
    public event Action<DateTimeOffset>? Began;

    public TimeSpan Duration => duration;

    public TimeSpan LongestStep => longestStep;

    public TimeSpan Played { get; private set; }

    long? Decided => _first + (long)Played.TotalMilliseconds;

    /// <summary>
    /// When the last decision was made, by the service's clock, or a victory was claimed as nobody decides any more; null before anything of that.
    /// </summary>
    public long? Now => _heard is { } heard && !(Decided > heard) ? heard : Decided;

    /// <summary>Somebody claims his victory, as he has waited for the others for long enough.</summary>
    public bool IsClaimed => _heard != null;

    /// <summary>All have heard at that time that somebody claims his victory.</summary>
    public void Hear(long time) => _heard = time;

    public bool IsOver => Played >= duration;

    /// <summary>When the time runs out, by the service's clock; null before the first decision.</summary>
    public long? End => _first + (long)duration.TotalMilliseconds;

    public void Add(ITurnDecision decision)
    {
        if (_first == null)
        {
            _first = decision.TimeStamp;
            Began?.Invoke(DateTimeOffset.FromUnixTimeMilliseconds(decision.TimeStamp));
        }
        Played = TimeSpan.FromMilliseconds(Math.Max(Played.TotalMilliseconds, decision.TimeStamp - _first.Value));
    }
}
