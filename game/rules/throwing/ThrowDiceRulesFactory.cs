namespace Mercavia;

/// <summary>Makes the rules of throwing that rule sets name.</summary>
/// <param name="equalRollsInARowAllowed">So many doubles in a row are too many.</param>
public sealed class ThrowDiceRulesFactory(IBoardManager board, int equalRollsInARowAllowed)
{
    public IThrowDiceRule Create(ThrowDiceRule rule) =>
        rule switch
        {
            ThrowDiceRule.ThrowDiceAgainIfEquals => new ThrowDiceAgainIfEquals(board),
            ThrowDiceRule.SendPlayerToJailIfTooManyEquals => new SendPlayerToJailIfTooManyEquals(board, equalRollsInARowAllowed),
            _ => throw new NotSupportedException($"Unhandled ThrowDiceRule {rule}"),
        };
}
