/*
 * Raises the active player's allowed throws by one after a double;
 * SendPlayerToJailIfTooManyEquals, when listed later, can set them back to 0.
 */
namespace Mercavia;

/// <summary>A double gives another throw.</summary>
public sealed class ThrowDiceAgainIfEquals(IBoardManager board) : IThrowDiceRule
{
    public void GetData(IDiceRollResult roll, ref AfterThrowDiceRulesData data) { }

    public void ExecuteRule(IDiceRollResult roll, ref AfterThrowDiceRulesData data)
    {
        if (roll.IsEqual)
            board.CurrentActivePlayer.RollsAllowed++;
    }
}
