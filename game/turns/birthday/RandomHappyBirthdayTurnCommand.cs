/*
 * Playing the card starts a turn whose base class collects the presents, while this class draws a
 * new sum at each call.
 */
namespace Mercavia;

/// <summary>A birthday on which chance picks each present.</summary>
public sealed class RandomHappyBirthdayTurnCommand(IBoardManager board) : InitHappyBirthdayCommand(board)
{
    const int Step = 10_000;

    [Card(CardType.HappyBirthdayRandom)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new RandomHappyBirthdayTurnCommand(play.Board));
    }

    protected override int GetPresent()
    {
        var prices = BoardManager.Prices;
        // Division drops remainders: a minimum of 25,000 would count as 2 steps, or 20,000.
        return Step * BoardManager.Chance.Common.Next(prices.RandomGiftMin / Step, prices.RandomGiftMax / Step + 1);
    }
}
