using Mercavia.Engine;

namespace Mercavia;

/// <summary>The chance deck of a match. A drawn card goes to the bottom.</summary>
public sealed class ChanceCardProvider : IChanceCardPeeker
{
    readonly List<CardData> _deck;

    /// <param name="deck">From the top.</param>
    public ChanceCardProvider(IEnumerable<CardData> deck) => _deck = [.. deck];

    /// <summary>Shuffles a list of entries so that no kind follows itself while another one is left.</summary>
    public static ChanceCardProvider Shuffle(IEnumerable<CardData> entries, DeterminatedRandom random)
    {
        var rest = entries.SelectMany(entry => Enumerable.Repeat(entry, (int)entry.Count)).ToList();
        var deck = new List<CardData>(rest.Count);
        while (rest.Count > 0)
        {
            var others = deck.Count == 0 ? rest : rest.FindAll(card => card.CardType != deck[^1].CardType);
            var card = others.Count > 0 ? others[random.Next(0, others.Count)] : rest[0];
            rest.Remove(card);
            deck.Add(card);
        }
        return new ChanceCardProvider(deck);
    }

    /// <summary>From the top.</summary>
    public IReadOnlyList<CardData> Deck => _deck;

    public bool IsDeckEmpty => _deck.Count == 0;

    public CardData? PeekCard(int index) => IsDeckEmpty ? Missing() : _deck[index % _deck.Count];

    /// <summary>Draws a card after passing over so many others; null from an empty deck.</summary>
    public CardData? GetCardAt(int passedOver)
    {
        if (IsDeckEmpty)
            return Missing();
        for (int i = 0; i <= passedOver; i++)
        {
            var top = _deck[0];
            _deck.RemoveAt(0);
            _deck.Add(top);
        }
        return _deck[^1];
    }

    static CardData? Missing()
    {
        World.Current?.Log.Error("Trying to get a card from deck with no cards");
        return null;
    }
}
