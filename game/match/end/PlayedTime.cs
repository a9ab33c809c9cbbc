namespace Mercavia;

/// <summary>
/// How long a match has been played, by the time stamps of its decisions. All clients have the same ones, so that all end the match
/// after the same turn.
/// </summary>
/// <param name="longestStep">Counted at most from one decision to the next, however much time its sender claims.</param>
public sealed class PlayedTime(TimeSpan duration, TimeSpan longestStep)
{
    long? _last;

    public TimeSpan LongestStep => longestStep;

    public TimeSpan Played { get; private set; }

    public bool IsOver => Played >= duration;

    public void Add(ITurnDecision decision)
    {
        long step = Math.Clamp(decision.TimeStamp - (_last ?? decision.TimeStamp), 0, (long)longestStep.TotalMilliseconds);
        _last = decision.TimeStamp;
        Played += TimeSpan.FromMilliseconds(step);
    }
}
