/*
 * Pins down the random draws of Randomizer and the weighted choice RandomizerPro builds on them,
 * with fixed seeds so that each run gives the same result.
 */
namespace Mercavia.Tests.Core;

public class ChanceTests
{
    [Fact]
    public void A_seed_gives_the_same_draws_everywhere()
    {
        var random = new Randomizer(1);
        random.SetSeed(12345);
        // Clients of other versions share these draws: they may never change.
        Assert.Equal([13, 20, 11, 17, 50], Enumerable.Range(0, 5).Select(_ => random.GetValue(0, 100)));
    }

    /// <summary>
    /// The upper end of a whole range is left out: -1 to 2 gives -1, 0 and 1, each about 333 times
    /// in 1000. An empty range gives its start, and the widest one must work although its width
    /// does not fit an int.
    /// </summary>
    [Fact]
    public void Ranges_are_kept_and_filled()
    {
        var random = new Randomizer(7);
        var ints = Enumerable.Range(0, 1000).Select(_ => random.GetValue(-1, 2)).GroupBy(n => n).OrderBy(g => g.Key).ToList();
        Assert.Equal([-1, 0, 1], ints.Select(g => g.Key));
        Assert.All(ints, group => Assert.InRange(group.Count(), 250, 420));
        Assert.Equal(5, random.GetValue(5, 5));
        Assert.InRange(random.GetValue(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
        Assert.All(Enumerable.Range(0, 1000), _ => Assert.InRange(random.GetValue(2f, 3f), 2f, 3f));
    }

    [Fact]
    public void A_weighted_choice_knows_only_what_is_possible()
    {
        var random = new Randomizer(7);
        var choice = new RandomizerPro<string>(random);
        bool possible = false;
        choice.AddRandomEntity("often", 3, () => possible);
        choice.AddRandomEntity("never", 100, () => false);
        choice.AddRandomEntity("seldom", 1, () => possible);
        Assert.Null(choice.GetRandomValue());
        // A choice with nothing possible must not use up a draw, or later draws would shift. The
        // generator therefore still matches a new one with the same seed.
        Assert.Equal(new Randomizer(7).GetValue(), random.GetValue());
        possible = true;
        var drawn = Enumerable.Range(0, 1000).Select(_ => choice.GetRandomValue()).CountBy(value => value!).ToDictionary();
        Assert.Equal(2, drawn.Count);
        // With weights 3 and 1, "often" should come about 750 times in 1000. The conditions are
        // asked at each draw, so the change of the flag is enough.
        Assert.InRange(drawn["often"], 680, 820);
    }
}
