namespace Mercavia;

/// <summary>What the rules of a match make of one throw. All rules share it.</summary>
public struct AfterThrowDiceRulesData
{
    /// <summary>The pawn goes where the dice lead.</summary>
    public bool PlayerCanMove { get; set; }

    /// <summary>Doubles of the running turn, this throw included.</summary>
    public int EqualRollsInARow { get; init; }

    public static AfterThrowDiceRulesData Default => new() { PlayerCanMove = true };
}

/// <summary>
/// A rule that follows each throw of the dice, once the throw was counted. Rules work in the order in which the rule set lists them.
/// </summary>
public interface IThrowDiceRule
{
    /// <summary>Judges the throw, before anybody sees it. Changes nothing else.</summary>
    void GetData(IDiceRollResult roll, ref AfterThrowDiceRulesData data);

    /// <summary>Does what follows from the throw, before the pawn moves.</summary>
    void ExecuteRule(IDiceRollResult roll, ref AfterThrowDiceRulesData data);
}
