namespace Mercavia;

/// <summary>What the rule set makes of one throw, after it was counted.</summary>
public sealed class ThrowDiceRules(IBoardManager board, Player player, IDiceRollResult roll)
{
    const int DoublesAllowed = 3;

    // A board without a jail lets the third double pass, and stops the fourth.
    bool IsTooMany { get; } = player.EqualRollsInARow >= DoublesAllowed;

    /// <summary>Worked out before <see cref="Apply"/> changes the player.</summary>
    public bool PlayerCanMove { get; } =
        !board.RulesConfig.ThrowDiceRules.Contains(ThrowDiceRule.SendPlayerToJailIfTooManyEquals)
        || player.EqualRollsInARow < DoublesAllowed
        || player.EqualRollsInARow == DoublesAllowed && !board.IsJailAvailable;

    /// <summary>The order in the rule set counts.</summary>
    public void Apply()
    {
        foreach (var rule in board.RulesConfig.ThrowDiceRules)
            if (rule == ThrowDiceRule.ThrowDiceAgainIfEquals && roll.IsEqual)
                player.RollsAllowed++;
            else if (rule == ThrowDiceRule.SendPlayerToJailIfTooManyEquals && IsTooMany)
                StopPlayer();
    }

    void StopPlayer()
    {
        player.RollsAllowed = 0;
        if (board.IsJailAvailable)
        {
            board.Events.InformTooManyPairs(player, DoublesAllowed);
            board.SendToJail(player);
        }
        else if (!PlayerCanMove)
            board.GoToNextPlayer();
    }
}
