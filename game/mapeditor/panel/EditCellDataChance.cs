/*
 * Edits the card entries of the whole map, not of the cell that is open. Build needs the Catalog
 * and must run before Load, which fills the tabs, rows and total it has made. A toggled row goes
 * through Write to Switch, which replaces the map's entries and returns the count that the row
 * then shows.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The cards that all chance cells of the board deal. What is switched on lies in the deck.</summary>
public sealed class EditCellDataChance : BaseEditCellData
{
    readonly List<(CardDeckType Deck, CardType Type, EditCellCardView View)> _cards = [];
    /// <summary>
    /// In the order of Catalog.Decks, like the tabs, so one index serves all three.
    /// </summary>
    readonly List<SceneObject> _lists = [];

    /// <summary>What was switched off, to come back as it was.</summary>
    readonly Dictionary<(CardDeckType Deck, CardType Type), CardInfo[]> _removed = [];
    UserMapData? _loaded;
    Text _count = null!;
    Tabs _tabs = null!;

    public CardsCatalog Catalog { get; init; } = null!;

    /// <summary>The maker wants to read a card.</summary>
    public event Action<CardData>? CardPreviewOpened;

    IReadOnlyList<CardInfo> Deck => Map.CardsConfig.Entries;

    protected override void Load()
    {
        // Another cell of the same map keeps what was switched off; a different map must not get
        // those cards back.
        if (_loaded != Map)
            _removed.Clear();
        _loaded = Map;
        foreach (var (deck, type, view) in _cards)
            view.UpdateCount(Find(deck, type).Sum(card => (int)card.Count));
        ShowCount();
        // Where most of the cards come from.
        var own = Deck.Count == 0 ? (CardDeckType)Cell.CellSkin : Deck.CountBy(card => card.Deck).MaxBy(deck => deck.Value).Key;
        // Entries were counted, not copies: two entries of one copy outweigh a single entry of
        // nine. An empty deck takes the number of the cell's skin instead.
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
        // Widened before adding, because a sum of int throws once it passes the range.
        long count = Deck.Sum(card => (long)card.Count);
        _count.Say(count == 0 ? Locales.GameUI.EditorSettingsEmptyDeckWarning : Localization.GetRxLocale("editor_deck_count", count));
        _count.Toned(count == 0 ? Glaze.Coral.Edge : Ink.Soft);
    }

    IEnumerable<CardInfo> Find(CardDeckType deck, CardType type) => Deck.Where(card => (card.Deck, card.CardType) == (deck, type));

    /// <summary>Only this card comes or goes, with all its copies.</summary>
    /// <returns>How many of it lie in the deck now.</returns>
    int Switch(CardDeckType deck, CardType type, bool isOn)
    {
        // A card may have several entries. With counts 2 and 1, switching off stores both and
        // returns 0, and switching on restores both and returns 3. One that was never switched off
        // here starts with a single copy.
        CardInfo[] now = isOn ? _removed.GetValueOrDefault((deck, type)) ?? [new CardInfo(deck, type, 1)] : [];
        // Must be copied before Entries is replaced below, as Find reads the deck as it stands.
        if (!isOn)
            _removed[(deck, type)] = [.. Find(deck, type)];
        // Leaves out the card's present entries before adding, so switching on twice doesn't
        // double them.
        Map.CardsConfig.Entries = [.. Deck.Where(card => (card.Deck, card.CardType) != (deck, type)), .. now];
        ShowCount();
        return now.Sum(card => (int)card.Count);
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
                view.Toggled += isOn => Write(() => view.UpdateCount(Switch(deck, type, isOn)));
                view.PreviewPressed += () => CardPreviewOpened.Raise(World, card);
                _cards.Add((deck, type, view));
            }
        }
        _tabs.Changed.Add(ShowList);
    }
}
