using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the chance deck of a match from its list of cards.</summary>
public sealed class CardsDeckFactory(CardsCatalog catalog, DeterminatedRandom random)
{
    /// <summary>The shuffled cards, from the top. No kind follows itself while another one is left.</summary>
    public List<CardData> Create(CardsConfig config)
    {
        var rest = config.Entries.SelectMany(entry => Enumerable.Repeat(MakeCard(entry), (int)entry.Count)).ToList();
        var deck = new List<CardData>(rest.Count);
        while (rest.Count > 0)
        {
            var others = deck.Count == 0 ? rest : rest.FindAll(card => card.CardType != deck[^1].CardType);
            var card = others.Count > 0 ? others[random.Next(0, others.Count)] : rest[0];
            rest.Remove(card);
            deck.Add(card);
        }
        Check(deck);
        return deck;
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
