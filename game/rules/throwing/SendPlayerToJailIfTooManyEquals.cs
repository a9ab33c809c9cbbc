namespace Mercavia;

/// <summary>Too many doubles in a row end in jail. A board without one lets the last allowed double pass, and stops the next.</summary>
public sealed class SendPlayerToJailIfTooManyEquals(IBoardManager board, int equalRollsInARowAllowed) : IThrowDiceRule
{
    Player Player => board.CurrentActivePlayer;

    public void GetData(IDiceRollResult roll, ref AfterThrowDiceRulesData data)
    {
        int tooMany = board.IsJailAvailable ? equalRollsInARowAllowed : equalRollsInARowAllowed + 1;
        if (data.EqualRollsInARow >= tooMany)
            data.PlayerCanMove = false;
    }

    public void ExecuteRule(IDiceRollResult roll, ref AfterThrowDiceRulesData data)
    {
        if (Player.EqualRollsInARow < equalRollsInARowAllowed)
            return;
        Player.RollsAllowed = 0;
        if (board.IsJailAvailable)
        {
            board.Events.InformTooManyPairs(Player, equalRollsInARowAllowed);
            board.SendToJail(Player);
        }
        // Neither a move nor the jail hands the turn on.
        else if (!data.PlayerCanMove)
            board.GoToNextPlayer();
    }
}
