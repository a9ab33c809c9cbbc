namespace Mercavia;

/// <summary>The window in which the dice are thrown.</summary>
public interface IThrowDiceWindow : ITurnWindow
{
    /// <summary>The throw was confirmed; tells its boosters, and whether the player's time ran out before it.</summary>
    event Action<IReadOnlyList<AppliedGadget>, bool> DiceRolled;

    /// <summary>Throws, if the player hasn't, and confirms.</summary>
    void ForceStrategy(Player player);
}
