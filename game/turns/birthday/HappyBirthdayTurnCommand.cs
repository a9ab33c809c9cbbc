/*
 * Playing the card starts a turn whose base class collects from each opponent, here one fixed sum
 * from the board's prices.
 */
namespace Mercavia;

/// <summary>A birthday with the same present from everybody.</summary>
public sealed class HappyBirthdayTurnCommand(IBoardManager board) : InitHappyBirthdayCommand(board)
{
    [Card(CardType.HappyBirthday)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new HappyBirthdayTurnCommand(play.Board));
    }

    protected override int GetPresent() => BoardManager.Prices.GiftMoney;
}
