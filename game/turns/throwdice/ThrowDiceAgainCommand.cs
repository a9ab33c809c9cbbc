/*
 * Playing the card shows its effect and starts this command, which adds one to RollsAllowed;
 * ThrowDiceTurnCommand takes one off per throw and refuses at zero.
 */
namespace Mercavia;

/// <summary>A card that gives its player another throw.</summary>
public sealed class ThrowDiceAgainCommand(IBoardManager board) : TurnCommand(board)
{
    [Card(CardType.ThrowDiceAgain)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new ThrowDiceAgainCommand(play.Board));
    }

    protected override void OnExecute(object?[] args)
    {
        CurrentActivePlayer.RollsAllowed++;
        Events.InformCardApplied(CardType.ThrowDiceAgain, CurrentActivePlayer);
        Complete();
    }
}
