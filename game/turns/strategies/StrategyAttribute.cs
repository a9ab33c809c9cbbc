namespace Mercavia;

/// <summary>
/// Registers a selector for a kind of turn. It needs a constructor that takes a <see cref="StrategySeat"/>; whether it serves bots or
/// humans follows from its base class.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class StrategyAttribute(TurnType turnType) : Attribute
{
    public TurnType TurnType { get; } = turnType;
}
