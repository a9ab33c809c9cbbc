using System.Runtime.CompilerServices;

namespace Mercavia;

/// <summary>Tells whether a pad does a certain thing now.</summary>
public class InputCheck(Func<IInputScheme, bool> input)
{
    public virtual bool IsInput(IInputScheme scheme) => input(scheme);
}

/// <summary>The same for what is held: it comes once, and again after a while. Each pad has a rhythm of its own.</summary>
/// <param name="now">Seconds, the same for a whole frame.</param>
public sealed class InputCheckRestrictedByTime(Func<IInputScheme, bool> input, Func<double> now) : InputCheck(input)
{
    const double MinPeriod = .2;

    readonly ConditionalWeakTable<IInputScheme, StrongBox<double>> _lastInvokation = new();

    public override bool IsInput(IInputScheme scheme)
    {
        var last = _lastInvokation.GetValue(scheme, static _ => new StrongBox<double>(-MinPeriod));
        if (!base.IsInput(scheme))
        {
            // Whoever lets go and presses anew means it.
            last.Value = -MinPeriod;
            return false;
        }
        if (now() <= last.Value + MinPeriod)
            return false;
        last.Value = now();
        return true;
    }
}
