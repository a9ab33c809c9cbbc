/*
 * Checks what decides chance in a match: the seeded generator, the shuffling of decks, the dice,
 * and the provider that hands out cards. Most results are held against a reference that runs
 * beside them, such as .NET's own Random, a shuffle done by hand or a copy of the generator. Both
 * sides start from the same state, so one draw more, one less or another order makes them part,
 * even if the outcome would look just as random.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Rules;

public class MatchChanceTests
{
    /// <summary>
    /// The extremes matter: int.MinValue has no positive counterpart in an int, so simply taking
    /// its absolute value would overflow.
    /// </summary>
    [Theory, InlineData(0), InlineData(1), InlineData(-7), InlineData(int.MaxValue), InlineData(int.MinValue)]
    public void Draws_are_those_of_the_known_generator(int seed)
    {
        // .NET keeps this algorithm for seeded generators.
        var known = new Random(seed);
        var random = new DeterminatedRandom(seed);
        for (int i = 0; i < 200; i++)
            Assert.Equal(known.Next(1, 7), random.Next(1, 7));
        // This span is 4,294,967,295, more than an int holds, and the known generator draws such
        // spans in another way than small ones.
        Assert.Equal(known.Next(int.MinValue, int.MaxValue), random.Next(int.MinValue, int.MaxValue));
        // A refused call must not use up a draw; the next line would differ if it did.
        Assert.Throws<ArgumentOutOfRangeException>(() => random.Next(2, 1));
        Assert.Equal(known.Next(0, 1000), random.Next(0, 1000));
    }

    [Fact]
    public void A_deck_is_shuffled_as_if_one_took_card_after_card_out_of_it()
    {
        static List<CardData> ShuffleByHand(IEnumerable<CardData> cards, DeterminatedRandom random, CardData? last)
        {
            var (rest, shuffled) = (cards.ToList(), new List<CardData>());
            while (rest.Count > 0)
            {
                // With no card before it, the first may be of any type; later ones must differ
                // from the last while that is possible.
                var others = last == null ? rest : rest.FindAll(card => card.CardType != last.CardType);
                // When only the last type is left, the first card is taken without a draw. After a
                // Fine with two Fines remaining, the generator is not touched, and Shuffle has to
                // spare it too.
                last = others.Count > 0 ? others[random.Next(0, others.Count)] : rest[0];
                rest.Remove(last);
                shuffled.Add(last);
            }
            return shuffled;
        }
        var chance = new Random(1);
        CardData Draw() => new((CardType)chance.Next(6), 1, null!, (CardDeckType)chance.Next(2));
        for (int seed = 0; seed < 200; seed++)
        {
            // Sizes run from 0 to 39, so empty decks are among them.
            CardData[] deck = [.. Enumerable.Range(0, chance.Next(40)).Select(_ => Draw())];
            var last = seed % 2 == 0 ? null : Draw();
            Assert.Equal(ShuffleByHand(deck, new(seed), last), CardsDeckFactory.Shuffle(deck, new(seed), last));
        }
    }

    [Fact]
    public void Looking_ahead_and_copies_leave_the_dice_alone()
    {
        var dice = new MatchChance(48, new Log()).Dice;
        int[][] seen = [.. Enumerable.Range(0, 3).Select(n => dice.GeneratePrediction(n).Values.ToArray())];
        dice.Clone("throw").Generate(roll => roll.IsEqual);
        // The rolls happen only here, as the sequence is compared. Had a prediction or the copy
        // moved the dice, they would no longer match what was foreseen.
        Assert.Equal(seen, Enumerable.Range(0, 3).Select(_ => dice.Generate().Values.ToArray()));
    }

    [Fact]
    public void A_deck_repeats_no_kind_while_there_is_another()
    {
        static CardInfo Entry(CardType type, uint count) => new(CardDeckType.Classic, type, count);
        var random = new DeterminatedRandom(5);
        var untouched = random.Clone();

        var config = new CardsConfig { Entries = [Entry(CardType.Fine, 4), Entry(CardType.Shield, 4), Entry(CardType.Pardon, 2)] };
        var deck = new ChanceCardProvider(new CardsDeckFactory(new CardsCatalog(), random).Create(config, static _ => true));
        // Taking place 0 ten times goes through the 4 + 4 + 2 cards once.
        CardType[] cards = [.. Enumerable.Range(0, 10).Select(_ => deck.GetCardAt(0)!.CardType)];

        Assert.Equal(4, cards.Count(card => card == CardType.Fine));
        Assert.DoesNotContain(cards.Zip(cards.Skip(1)), pair => pair.First == pair.Second);
        // One draw for each of the ten cards. The bounds do not matter, only that both generators
        // have moved equally far.
        for (int i = 0; i < 10; i++)
            untouched.Next(0, 2);
        Assert.Equal(untouched.Next(0, 1000), random.Next(0, 1000));

        // After a whole round the deck starts over, so place 13 is the card at 13 - 10 = 3.
        // Peeking leaves it there.
        Assert.Equal(cards[3], deck.PeekCard(13)!.CardType);
        // Taking place 2 also passes over the two cards before it, so the next one is card 3.
        Assert.Equal(cards[2], deck.GetCardAt(2)!.CardType);
        Assert.Equal(cards[3], deck.GetCardAt(0)!.CardType);
        Assert.Null(new ChanceCardProvider([]).GetCardAt(0));
    }

    /// <summary>Where the deck is shuffled before each draw, and cards are passed over.</summary>
    [Fact]
    public void Each_card_comes_once_before_any_comes_again()
    {
        CardType[] kinds =
        [
            CardType.Fine,
            CardType.Fine,
            CardType.Shield,
            CardType.Shield,
            CardType.Pardon,
            CardType.RoadHome,
            CardType.StartOver,
        ];
        var deck = new ChanceCardProvider(kinds.Select(kind => new CardData(kind, 1, new CardViewData(), CardDeckType.Classic)));
        var random = new DeterminatedRandom(5);
        var seen = new List<CardType>();
        while (seen.Count < 20 * kinds.Length)
        {
            deck.Shuffle(random);
            int passedOver = random.Next(0, 3);
            // Cards passed over count as seen, and must be peeked at before the taking moves the
            // deck on.
            seen.AddRange(Enumerable.Range(0, passedOver + 1).Select(place => deck.PeekCard(place)!.CardType));
            Assert.Equal(seen[^1], deck.GetCardAt(passedOver)!.CardType);
        }
        // The last step may run past 140 cards, so only the first twenty rounds of seven are
        // looked at.
        var rounds = seen.Chunk(kinds.Length).Take(20).ToList();
        Assert.All(rounds, round => Assert.Equal(kinds.Order(), round.Order()));
        // Equal orders may come up by chance, but a deck that was not shuffled anew would repeat
        // far more often.
        Assert.True(rounds.DistinctBy(round => string.Join(' ', round)).Count() > 15);
    }
}
