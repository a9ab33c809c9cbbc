using Mercavia.Engine;

namespace Mercavia;

/// <summary>The chance deck of a match. A drawn card goes to the bottom.</summary>
public sealed class ChanceCardProvider : IChanceCardPeeker
{
    readonly List<CardData> _deck;

    /// <param name="deck">From the top.</param>
    public ChanceCardProvider(IEnumerable<CardData> deck) => _deck = [.. deck];

    /// <summary>From the top.</summary>
    public IReadOnlyList<CardData> Deck => _deck;

    public bool IsDeckEmpty => _deck.Count == 0;

    public CardData? PeekCard(int index) =>
        IsDeckEmpty ? Missing("Trying to peek a card from deck with no cards") : _deck[index % _deck.Count];

    /// <summary>Draws a card after passing over so many others; null from an empty deck.</summary>
    public CardData? GetCardAt(int passedOver)
    {
        if (IsDeckEmpty)
            return Missing("Trying to get a card from deck with no cards");
        for (int i = 0; i <= passedOver; i++)
        {
            var top = _deck[0];
            _deck.RemoveAt(0);
            _deck.Add(top);
        }
        return _deck[^1];
    }

    static CardData? Missing(string message)
    {
        World.Current?.Log.Error(message);
        return null;
    }
}
