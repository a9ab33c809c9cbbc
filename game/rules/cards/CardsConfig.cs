using Mercavia.Engine;

namespace Mercavia;

/// <summary>An entry of a deck's list.</summary>
public readonly struct CardInfo(CardDeckType deck, CardType cardType, uint count)
{
    readonly CardDeckType _deck = deck;
    readonly CardType _cardType = cardType;
    readonly uint _count = count;

    public CardDeckType Deck => _deck;
    public CardType CardType => _cardType;
    public uint Count => _count;
}

/// <summary>Which cards lie in a map's chance deck, and how many of each.</summary>
public sealed class CardsConfig : Asset
{
    const int MaxCards = 1000;

    CardInfo[] _cardsInfo = [];

    public IReadOnlyList<CardInfo> Entries
    {
        get => _cardsInfo;
        set => _cardsInfo = [.. value];
    }

    public CardsConfig CreateCopy() => new() { Entries = Entries };

    /// <summary>What makes this list no deck, for the log; null when nothing does. Lists also come from other players.</summary>
    public string? FindFault() =>
        _cardsInfo.Any(card => !Enum.IsDefined(card.CardType) || card.CardType == CardType.None) ? "There is a card of no known kind."
        : _cardsInfo.Sum(card => (long)card.Count) > MaxCards ? $"There are more than {MaxCards} cards."
        : null;
}
