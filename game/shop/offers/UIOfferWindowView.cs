/*
 * Lays out the offer window and fills it: the main item on a stage at the left, and its words, the
 * other contents, the price and the button in a column at the right. Build makes the parts, then
 * Show fills in the main item and passes the rest to ShowOthers. Price, button and timer are left
 * to the controller, which reaches them through the properties.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What is offered, large and alive; beside it what it is, what else comes with it, and the price.</summary>
public sealed class UIOfferWindowView : UIWindowCommonView
{
    const float Top = 34,
        Right = ItemStage.Width + Space.Wide,
        Width = 600,
        ButtonHeight = 120;

    PaperWindow _window = null!;
    ItemStage _stage = null!;
    Text _name = null!,
        _set = null!,
        _words = null!;
    PrizeRow _others = null!;

    public OfferPriceView Price { get; private set; } = null!;

    public TileButton PurchaseButton { get; private set; } = null!;

    public TimerView Timer { get; private set; } = null!;

    /// <param name="services">Know pictures, and how rare things are.</param>
    public void Show(OfferPreset offer, Entity services)
    {
        // Without a definition the band, stage and texts stay as they were, but the other contents
        // are still shown.
        if (services.SkinIndicatorFactory.GetDefinition(offer.Main.ItemID) is { } thing)
        {
            var rarity = services.ItemRarityProvider.GetItemRarity(thing.ItemId);
            var story = ItemStories.Tell(World.Log, thing, rarity);
            _window.Band = RarityPlate.GlazeOf(rarity);
            _stage.Show(thing, rarity, services);
            _stage.ShowCount((int)offer.Main.Amount);
            (_name.Content, _set.Content) = (story.Name, story.Source);
            if (!thing.DescriptionLocaleKey.IsEmpty)
                _words.Translate(thing.DescriptionLocaleKey, thing.DescriptionLocaleArgs);
        }
        // The main item is left out by reference, so another slot with an equal item and amount
        // would still be listed.
        ShowOthers([.. offer.GetContent().Where(content => !ReferenceEquals(content, offer.Main))], services);
    }

    void ShowOthers(OfferSlotContent[] contents, Entity services)
    {
        // The described thing is the key that leads from a tile back to its content, so
        // descriptions must differ: ToDictionary throws on equal keys. An amount of 10 with
        // multiplier 2 is described as 5 and gets the sticker ×2. A multiplier of 0 divides by 1
        // instead, and gets no sticker.
        var things = contents
            .Select(content => (content.Multiplier, Item: services.SkinIndicatorFactory.GetDefinition(content.ItemID), content.Amount))
            .Where(other => other.Item != null)
            // "×2" stands beside half of it.
            .ToDictionary(other => services.SkinIndicatorFactory.Describe(other.Item!, other.Amount / Math.Max(1, other.Multiplier)));
        _others.Object.Active = things.Count > 0;
        _others.Show(things.Keys);
        foreach (var tile in _others.Tiles)
        {
            var (multiplier, item, _) = things[tile.Thing!];
            services.LookCloser(tile, item!);
            if (multiplier > 0)
                Kit.Sticker(tile.Object, $"×{multiplier}", height: 36).At(0, 0, -8, -10);
        }
    }

    [Template(WindowNames.UIOfferWindowView)]
    static void Build(SceneObject root)
    {
        // The stage's lower edge, 34 + 582 = 616, where the column ends too. The button takes 496
        // to 616, and the price ends one gutter above it.
        const float Bottom = Top + ItemStage.Height;
        var view = root.Add<UIOfferWindowView>();
        view._window = view.Frame(Locales.GameUI.WindowOfferTxtHeader, Right + Width + 2 * Space.Wide, 800);
        var body = view._window.Body;
        view._stage = ItemStage.Add(body).Place(0, Top);
        view.Timer = TimerView.OnWater(view._stage.Object).At(.5f, 1, 0, -20, 0, 56);
        view._name = Kit.Title(body).Place(Right, Top, Width, 56);
        view._set = Kit.Label(body).Place(Right, Top + 60, Width, 30);
        view._words = Kit.Text(body, TextStyle.Name with { Weight = Weight.Medium, Wraps = true }).Place(Right, Top + 104, Width, 80);
        view._others = Kit.PrizeRow(body).Place(Right, Top + 178, Width, 124);
        view._others.Centered = false;
        view.Price = OfferPriceView.Add(body).Place(Right, Bottom - 2 * ButtonHeight - Space.Gutter, Width, ButtonHeight);
        view.PurchaseButton = Kit.Button(body, Glaze.Sun, Locales.GameUI.OfferBtnBuy, Symbol.ShoppingCartSimpleFill)
            .Place(Right, Bottom - ButtonHeight, Width, ButtonHeight);
        view.PurchaseButton.Spends = true;
    }
}
