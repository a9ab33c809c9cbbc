namespace Mercavia;

/// <summary>The window in which the dice are thrown.</summary>
public interface IThrowDiceStrategySelector : ITurnWindow
{
    /// <summary>The throw was confirmed.</summary>
    event Action<RollData> DiceRolled;

    /// <summary>Throws, if the player hasn't, and confirms.</summary>
    void ForceStrategy(Player player);
}

/// <summary>How a player threw.</summary>
/// <param name="Gadgets">The boosters that he used, in their order.</param>
/// <param name="IsForced">His time ran out before he threw.</param>
public sealed record RollData(IReadOnlyList<AppliedGadget> Gadgets, bool IsForced);
