namespace Mercavia;

/// <summary>Decides one kind of turn for one player.</summary>
public interface IStrategySelector
{
    /// <param name="onSelected">Called once, at once or later; told whether the player let his time run out.</param>
    void SelectStrategy(TurnConfig config, Action<ITurnDecision, bool> onSelected);
}

/// <summary>A selector whose player can let his time run out.</summary>
public interface IForceStrategySelector
{
    /// <summary>Gives the default answer now.</summary>
    void ForceStrategy(Player player);
}

/// <summary>
/// Registers a selector for a kind of turn. It needs a constructor that takes a <see cref="StrategySeat"/>; whether it serves bots or
/// humans follows from its base class.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class StrategyAttribute(TurnType turnType) : Attribute
{
    public TurnType TurnType { get; } = turnType;
}
