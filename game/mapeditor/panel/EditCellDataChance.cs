using Mercavia.Engine;

namespace Mercavia;

/// <summary>The cards that all chance cells of the board deal. What is switched on lies in the deck.</summary>
public sealed class EditCellDataChance : BaseEditCellData
{
    readonly List<(CardDeckType Deck, CardType Type, EditCellCardView View)> _cards = [];
    readonly List<SceneObject> _lists = [];
    Text _count = null!;
    Tabs _tabs = null!;

    public CardsCatalog Catalog { get; init; } = null!;

    /// <summary>The maker wants to read a card.</summary>
    public event Action<CardData>? CardPreviewOpened;

    IReadOnlyList<CardInfo> Deck => Map.CardsConfig.Entries;

    protected override void Load()
    {
        foreach (var (deck, type, view) in _cards)
            view.UpdateCount(Deck.Where(card => (card.Deck, card.CardType) == (deck, type)).Sum(card => (int)card.Count));
        ShowCount();
        // Where most of the cards come from.
        var own = Deck.Count == 0 ? (CardDeckType)Cell.CellSkin : Deck.CountBy(card => card.Deck).MaxBy(deck => deck.Value).Key;
        int tab = Catalog.Decks.ToList().IndexOf(own);
        _tabs.SetSilently(tab);
        ShowList(tab);
    }

    void ShowList(int chosen)
    {
        foreach (var (i, list) in _lists.Index())
            list.Active = i == chosen;
    }

    void ShowCount()
    {
        long count = Deck.Sum(card => (long)card.Count);
        _count.Say(count == 0 ? Locales.GameUI.EditorSettingsEmptyDeckWarning : Localization.GetRxLocale("editor_deck_count", count));
        _count.Toned(count == 0 ? Glaze.Coral.Edge : Ink.Soft);
    }

    /// <summary>Only this card comes or goes: of the others there may be several.</summary>
    void Switch(CardDeckType deck, CardType type, bool isOn)
    {
        var others = Deck.Where(card => (card.Deck, card.CardType) != (deck, type));
        Map.CardsConfig.Entries = [.. others, .. isOn ? [new CardInfo(deck, type, 1)] : Array.Empty<CardInfo>()];
        ShowCount();
    }

    public override void Build()
    {
        _count = Kit.Label(Object).Place(6, 0, Width - 12, 30);
        _tabs = Kit.Tabs(Object).Place(0, 36, Width, 68);
        var hollow = Kit.Hollow(Object, Radius.Button).Place(0, 120, Width, Height - 122).Object;
        foreach (var deck in Catalog.Decks)
        {
            _tabs.Add(CellKinds.NameOf((CellSkin)deck));
            var list = Kit.Scroll(hollow).Fill();
            _lists.Add(list.Object);
            foreach (var (type, look) in Catalog.GetCardsInDeck(deck)!)
            {
                var card = new CardData(type, 1, look, deck);
                var view = EditCellCardView.Add(list.Content!.Object, card);
                view.Toggled += isOn => Write(() => Switch(deck, type, isOn));
                view.PreviewPressed += () => CardPreviewOpened.Raise(World, card);
                _cards.Add((deck, type, view));
            }
        }
        _tabs.Changed.Add(ShowList);
    }
}
