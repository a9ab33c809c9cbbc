using System.Runtime.CompilerServices;

namespace Mercavia;

/// <summary>Tells whether a pad does a certain thing now.</summary>
public class InputCheck(Func<IInputScheme, bool> input)
{
    public virtual bool IsInput(IInputScheme scheme) => input(scheme);
}

/// <summary>The same for what is held: it comes at once with each press, and again and again after a while. Each pad has a rhythm of its own.</summary>
/// <param name="now">Seconds, the same for a whole frame.</param>
public sealed class InputCheckRestrictedByTime(Func<IInputScheme, bool> input, Func<double> now) : InputCheck(input)
{
    const double Pause = .4,
        MinPeriod = .2;

    /// <summary>When the next one comes, while it's held.</summary>
    readonly ConditionalWeakTable<IInputScheme, StrongBox<double?>> _next = new();

    public override bool IsInput(IInputScheme scheme)
    {
        var next = _next.GetValue(scheme, static _ => new StrongBox<double?>());
        if (!base.IsInput(scheme))
        {
            next.Value = null;
            return false;
        }
        if (now() <= next.Value)
            return false;
        next.Value = now() + (next.Value == null ? Pause : MinPeriod);
        return true;
    }
}
