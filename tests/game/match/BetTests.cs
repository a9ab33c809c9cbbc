/*
 * Checks that BetChecker finds the highest bet that the chips pay for, and that each lobby mode
 * after the first has bets.
 */
namespace Mercavia.Tests.Match;

public class BetTests
{
    [Fact]
    public void A_player_is_offered_the_bets_that_he_can_pay()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            game.Context.AddSingle<IResourceManager>(() => new ResourceManager(game.World));
            long chips = 600;
            // The chips are asked for through a function, so the later drop to 50 counts without a
            // new checker: no bet is possible, hence -1.
            var bets = new BetChecker(game.Context, () => chips);
            Assert.Equal(500, bets.GetBetValueByIndex(bets.MaxPossibleBetIndex));
            Assert.Equal((true, false), (bets.CanSetBetIndex(0), bets.CanSetBetIndex(bets.Count)));
            // A value that is no bet, such as 700, gives index 0.
            Assert.Equal((2, 0), (bets.GetIndexByBetValue(500), bets.GetIndexByBetValue(700)));
            chips = 50;
            Assert.Equal(-1, bets.MaxPossibleBetIndex);
            // Every kind of lobby has bets.
            foreach (var mode in Enum.GetValues<BetMode>().Skip(1))
            {
                bets.Initialize(mode);
                Assert.NotEqual(0, bets.Count);
            }
        });
    }
}
