using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the chance deck of a match from its list of cards.</summary>
public sealed class CardsDeckFactory(CardsCatalog catalog, DeterminatedRandom random)
{
    /// <summary>The shuffled cards, from the top.</summary>
    /// <param name="isPlayable">Leaves out those that could do nothing.</param>
    public List<CardData> Create(CardsConfig config, Predicate<CardType> isPlayable)
    {
        var entries = config.Entries.Where(entry => isPlayable(entry.CardType));
        var deck = Shuffle(entries.SelectMany(entry => Enumerable.Repeat(MakeCard(entry), (int)entry.Count)), random);
        Check(deck);
        return deck;
    }

    /// <summary>Lays cards in a new order. No kind follows itself while another one is left.</summary>
    /// <param name="last">The card that they follow; null when there is none.</param>
    public static List<CardData> Shuffle(IEnumerable<CardData> cards, DeterminatedRandom random, CardData? last = null)
    {
        CardData[] row = [.. cards];
        var rest = new PlaceCounter(row.Length);
        var ofType = new Dictionary<CardType, PlaceCounter>();
        var ofKind = new Dictionary<CardData, Queue<int>>();
        foreach (var (place, card) in row.Index())
        {
            rest.Add(place);
            if (!ofType.TryGetValue(card.CardType, out var places))
                ofType[card.CardType] = places = new PlaceCounter(row.Length);
            places.Add(place);
            if (!ofKind.TryGetValue(card, out var same))
                ofKind[card] = same = [];
            same.Enqueue(place);
        }
        var shuffled = new List<CardData>(row.Length);
        while (rest.Count > 0)
        {
            var repeating = last == null ? null : ofType.GetValueOrDefault(last.CardType);
            int others = rest.Count - (repeating?.Count ?? 0);
            last = row[others > 0 ? rest.Find(random.Next(0, others), repeating) : rest.Find(0)];
            // Cards of a kind are the same: the first one goes.
            int gone = ofKind[last].Dequeue();
            rest.Remove(gone);
            ofType[last.CardType].Remove(gone);
            shuffled.Add(last);
        }
        return shuffled;
    }

    CardData MakeCard(CardInfo entry) => new(entry.CardType, entry.Count, catalog.GetViewData(entry.CardType, entry.Deck), entry.Deck);

    // The deck goes round, so its last card has the first for a neighbour. That can't always be helped.
    static void Check(List<CardData> deck)
    {
        for (int i = 0; i < deck.Count && deck.Count > 1; i++)
            if (deck[i].CardType == deck[(i + 1) % deck.Count].CardType)
            {
                World.Current?.Log.Warning($"Error while sorting deck at index {i}");
                return;
            }
        World.Current?.Log.Info("Deck is properly sorted");
    }
}
