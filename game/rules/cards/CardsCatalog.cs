using Mercavia.Engine;

namespace Mercavia;

/// <summary>The looks of all cards, deck by deck.</summary>
public sealed class CardsCatalog : Asset
{
    Dictionary<CardDeckType, Dictionary<CardType, CardViewData>> _decks = new();

    public IEnumerable<CardDeckType> Decks => _decks.Keys;

    /// <summary>Every card there is, deck by deck.</summary>
    public IEnumerable<(CardDeckType Deck, CardType CardType, CardViewData ViewData)> Entries =>
        _decks.SelectMany(deck => deck.Value.Select(card => (deck.Key, card.Key, card.Value)));

    /// <summary>Null for a deck that isn't there.</summary>
    public IReadOnlyDictionary<CardType, CardViewData>? GetCardsInDeck(CardDeckType deck)
    {
        if (_decks.TryGetValue(deck, out var cards))
            return cards;
        World.Current?.Log.Error($"No such deck \"{deck}\" cards catalog");
        return null;
    }

    public CardViewData GetViewData(CardType card, CardDeckType deck)
    {
        if (_decks.TryGetValue(deck, out var cards) && cards.TryGetValue(card, out var view))
            return view;
        World.Current?.Log.Error($"No card \"{card}\" in deck \"{deck}\"");
        return new CardViewData();
    }
}
