using Mercavia.Engine;

namespace Mercavia;

/// <summary>The chance deck of a match. A drawn card goes to the bottom, so each comes once before any comes again.</summary>
public sealed class ChanceCardProvider
{
    readonly List<CardData> _deck;
    CardData? _last;

    /// <param name="deck">From the top.</param>
    public ChanceCardProvider(IEnumerable<CardData> deck)
    {
        _deck = [.. deck];
        Left = _deck.Count;
    }

    /// <summary>From the top.</summary>
    public IReadOnlyList<CardData> Deck => _deck;

    /// <summary>So many cards, from the top, are still to come before those that came already.</summary>
    public int Left { get; private set; }

    public bool IsDeckEmpty => _deck.Count == 0;

    /// <summary>The card at a place counted from the top, going round; null in an empty deck.</summary>
    public CardData? PeekCard(int index) =>
        IsDeckEmpty ? Missing("Trying to peek a card from deck with no cards") : _deck[index % _deck.Count];

    /// <summary>Lets chance decide anew what comes next. Cards that came already stay below the others.</summary>
    public void Shuffle(DeterminatedRandom random)
    {
        var coming = CardsDeckFactory.Shuffle(_deck.Take(Left), random, _last);
        var drawn = CardsDeckFactory.Shuffle(_deck.Skip(Left), random, coming.LastOrDefault());
        _deck.Clear();
        _deck.AddRange([.. coming, .. drawn]);
    }

    /// <summary>Draws a card after passing over so many others; null from an empty deck.</summary>
    public CardData? GetCardAt(int passedOver)
    {
        if (IsDeckEmpty)
            return Missing("Trying to get a card from deck with no cards");
        for (int i = 0; i <= passedOver; i++)
        {
            _last = _deck[0];
            _deck.RemoveAt(0);
            _deck.Add(_last);
            Left = Left > 1 ? Left - 1 : _deck.Count;
        }
        return _last;
    }

    static CardData? Missing(string message)
    {
        World.Current?.Log.Error(message);
        return null;
    }
}
