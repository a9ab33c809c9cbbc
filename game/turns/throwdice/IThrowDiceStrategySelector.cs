namespace Mercavia;

/// <summary>The window in which the dice are thrown.</summary>
public interface IThrowDiceStrategySelector : ITurnWindow
{
    /// <summary>The player throws. What, he sees when his board does.</summary>
    event Action<RollData> DiceRolled;

    /// <summary>Throws for the player.</summary>
    void ForceStrategy(Player player);
}

/// <summary>How a player threw.</summary>
/// <param name="Gadgets">The booster that helps, if any.</param>
/// <param name="IsForced">His time ran out before he threw.</param>
public sealed record RollData(IReadOnlyList<AppliedGadget> Gadgets, bool IsForced);
