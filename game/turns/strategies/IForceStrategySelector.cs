namespace Mercavia;

/// <summary>A selector whose player can let his time run out.</summary>
public interface IForceStrategySelector
{
    /// <summary>Gives the default answer now.</summary>
    void ForceStrategy(Player player);
}
