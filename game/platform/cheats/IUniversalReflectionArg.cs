using System.Reflection;

namespace Mercavia.Cheats.Model;

/// <summary>Lets somebody enter one argument of a command.</summary>
public interface IUniversalReflectionArg
{
    /// <exception cref="Exception">What was entered is no such value.</exception>
    object? Value { get; }

    void Init(ParameterInfo parameter);
}
