namespace Mercavia.Engine;

/// <summary>
/// Tweens and calls on one common time, played, repeated and ended as one. What is called is called on the way forward only.
/// </summary>
public sealed class Sequence : Tween
{
    readonly record struct Step(float At, Tween? Tween, Action? Call);

    /// <summary>In the order of their times; at one time, in the order in which they came.</summary>
    readonly List<Step> _steps = new();

    /// <summary>Where the last move ended; below 0 when what is due at 0 is still to come.</summary>
    float _now = -1;

    internal Sequence(World world, object? owner)
        : base(world, owner, Eases.Linear) { }

    /// <summary>Adds a tween after all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween at a time from the start.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        if (float.IsInfinity(tween.FullDuration))
            throw new ArgumentException("An endless tween would keep a sequence from ending.");
        tween.Hold();
        Duration = Math.Max(Duration, at + tween.FullDuration);
        return Add(new Step(at, tween, null));
    }

    /// <summary>Adds a pause after all that is there.</summary>
    public Sequence Rest(float seconds)
    {
        Duration += seconds;
        return this;
    }

    /// <summary>Calls something after all that is there.</summary>
    public Sequence Call(Action action) => Call(Duration, action);

    /// <summary>Calls something at a time from the start.</summary>
    public Sequence Call(float at, Action action)
    {
        Duration = Math.Max(Duration, at);
        return Add(new Step(at, null, action));
    }

    Sequence Add(Step step)
    {
        if (Begun)
            throw new InvalidOperationException("The sequence plays already.");
        int place = _steps.FindLastIndex(other => other.At <= step.At) + 1;
        _steps.Insert(place, step);
        return this;
    }

    internal override IEnumerable<Tween> All => _steps.SelectMany(step => step.Tween?.All ?? []).Prepend(this);

    private protected override void Show(float share)
    {
        float before = _now,
            now = Math.Clamp(Curve(share), 0, 1) * Duration;
        if (now >= before)
        {
            _now = now;
            foreach (var (at, tween, call) in _steps)
                if (at > now || Ended)
                    break;
                else if (tween is { Ended: false, Done: false })
                    tween.Seek(now - at, forwards: true);
                else if (at > before)
                    call?.Invoke();
            return;
        }
        _now = now > 0 ? now : -1;
        for (int i = _steps.Count - 1; i >= 0; i--)
            if (_steps[i] is { Tween: { Ended: false } tween } step && step.At <= before && step.At + tween.FullDuration >= now)
                tween.Seek(now - step.At, forwards: false);
    }
}
