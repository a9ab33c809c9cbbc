namespace Mercavia;

/// <summary>A player's cash and the cards that he keeps for later. Money moves through <see cref="GameplayInventory"/>.</summary>
public sealed class PlayerInventory(uint money)
{
    readonly List<CardData> _cards = [];
    uint _money = money;

    public event Action? MoneyChanged;

    public event Action? CardsChanged;

    public uint Money
    {
        get => _money;
        set
        {
            if (_money == value)
                return;
            _money = value;
            MoneyChanged?.Invoke();
        }
    }

    /// <summary>In the order in which they came; a kind can be there twice.</summary>
    public IReadOnlyList<CardData> Cards => _cards;

    public bool HasCard(CardType type) => _cards.Exists(card => card.CardType == type);

    public void AddCard(CardData card)
    {
        _cards.Add(card);
        CardsChanged?.Invoke();
    }

    /// <summary>Takes out the oldest card of a kind; null when there is none.</summary>
    public CardData? RemoveCard(CardType type)
    {
        int place = _cards.FindIndex(card => card.CardType == type);
        var card = place < 0 ? null : _cards[place];
        if (card != null)
            _cards.RemoveAt(place);
        CardsChanged?.Invoke();
        return card;
    }

    public bool IsEnoughMoney(long price) => _money >= price;

    /// <summary>Forgets all listeners.</summary>
    public void Release() => MoneyChanged = CardsChanged = null;
}
