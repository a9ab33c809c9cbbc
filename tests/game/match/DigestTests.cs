/*
 * Checks that digests of two boards agree when the boards do, and otherwise name the first
 * difference. Each entry of Changes pairs the expected text with a change that causes it. The test
 * plays the same match up to its first decision for each digest, and alters the board only in the
 * last one or two.
 */
using System.Globalization;

namespace Mercavia.Tests.Match;

public class DigestTests
{
    /// <summary>
    /// The text reads own board first, changed board second: taking 1 from 2000000 gives "2000000 /
    /// 1999999". The draw entries stop before the values, which is why the test compares with
    /// StartsWith.
    /// </summary>
    public static TheoryData<string, Action<BoardManagerBase>> Changes =>
        new()
        {
            { "seat 1 money: 2000000 / 1999999", board => board.PlayersHolder.Players[1].PlayerInventory.Money-- },
            { "seat 0 cards:  / Shield", board => board.PlayersHolder.Players[0].PlayerInventory.AddCard(TestMatch.Card(CardType.Shield)) },
            { "seat 0 throws: 1 left 0 doubles / 2 left 0 doubles", board => board.PlayersHolder.Players[0].RollsAllowed++ },
            {
                "cell 1 building: level -1 of nobody / level 0 of seat 1",
                board => board.SetCellLevelAndOwner(1, 0, board.PlayersHolder.Players[1])
            },
            { "cell 2 multipliers: 1 1 1 / 1 2 1", board => board.Map.GetAllCells()[2].HasFestival = true },
            {
                "cell 1 traps:  / RogueTrap of seat 0 ",
                board => board.Map.GetAllCells()[1].AddTrap(new Trap(board.PlayersHolder.Players[0], TestMatch.Card(CardType.RogueTrap)))
            },
            { "deck: Pardon Shield with 2 to come / Shield Pardon with 1 to come", board => board.ChanceCardProvider.GetCardAt(0) },
            { "next draw (dice): ", board => board.Chance.Dice.Generate() },
            { "next draw (travel): ", board => board.Chance.Travel.Next(0, 9) },
        };

    [Theory, MemberData(nameof(Changes))]
    public void Two_boards_tell_what_differs_first(string difference, Action<BoardManagerBase> change)
    {
        // Builds a new match each time, so a change can't leak into the next digest. Map, rules
        // and cards are fixed and the stop is at the first request, which leaves the change as the
        // only difference.
        BoardDigest Take(Action<BoardManagerBase>? change)
        {
            using var match = new TestMatch { Map = TestMaps.Ring(CellType.Start, CellType.City, CellType.City) };
            match.Rules.MapModifyRules = [];
            match.Cards.Entries =
            [
                new CardInfo(CardDeckType.Classic, CardType.Shield, 1),
                new CardInfo(CardDeckType.Classic, CardType.Pardon, 1),
            ];
            match.Start().RunUntil(() => match.Decisions.Request != null);
            BoardDigest digest = null!;
            match.Do(() =>
            {
                change?.Invoke(match.Board);
                digest = new BoardDigest(match.Board);
            });
            return digest;
        }
        // Taken before the culture is switched, while the others are taken after it. A digest that
        // wrote numbers by culture would differ even without a change.
        var own = Take(null);
        // Here minus is another sign, and a comma parts fractions.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("sv-SE");
        Assert.Null(own.CompareWith(Take(null)));
        Assert.StartsWith(difference, own.CompareWith(Take(change)));
        Assert.NotEqual(own.Hash, Take(change).Hash);
    }
}
