using Mercavia.Engine;

namespace Mercavia;

/// <summary>A chest on its pier, and all that may come out of it: the finest first, what the player has already last.</summary>
public sealed class UILootbox : UIWindowCommonView
{
    const float StageWidth = 560,
        StageHeight = 576,
        BodyHeight = 772,
        SingleWidth = 300;

    const int Columns = 5;

    readonly DynamicScroll<(Drop, Action<Item, IItemDefinition>), DropTile> _drops = new() { Columns = Columns };
    PaperWindow _window = null!;
    ItemStage _stage = null!;
    Text _story = null!;
    PriceLine _price = null!;
    SceneObject _priceRow = null!;
    DynamicScrollRect _list = null!;
    LootboxConsumeButton? _consumeSingle,
        _consumeMany;

    /// <summary>As they stand there.</summary>
    public IReadOnlyList<Drop> Drops { get; private set; } = [];

    protected override void OnDestroy()
    {
        _drops.Dispose();
        base.OnDestroy();
    }

    public void Show(Phrase title, Picture picture, ItemRarity rarity, int count)
    {
        _window.Title.Say(title);
        _window.Band = RarityPlate.GlazeOf(rarity);
        _stage.Show(picture, rarity, count);
    }

    /// <param name="price">Of the key; null when it needs none.</param>
    public void ShowStory(Phrase story, IPrice? price)
    {
        _stage.Rect.Place(0, 0, StageWidth, StageHeight);
        _story.Say(story);
        _priceRow.Active = true;
        _price.Show(price);
    }

    /// <summary>How many the player has.</summary>
    public void ShowCount(int count) => _stage.ShowCount(count);

    /// <summary>Offers to open one, or all that can be opened at once.</summary>
    public (LootboxConsumeButton Single, LootboxConsumeButton Many) ShowButtons(int available)
    {
        _stage.Rect.Place(0, 0, StageWidth, StageHeight);
        _consumeSingle ??= Kit.Button<LootboxConsumeButton>(_window.Body, Glaze.Sun, Locales.GameUI.DailyGiftClosedBtnOpenOne);
        _consumeMany ??= Kit.Button<LootboxConsumeButton>(_window.Body, Glaze.Sea, "");
        _consumeMany.Say(Locales.GameUI.DailyGiftRecievedBtnOpenAllNow($"{available}"));
        bool isMany = _consumeMany.Object.Active = available > 1;
        _consumeSingle.Place(isMany ? 0 : (StageWidth - SingleWidth) / 2, StageHeight + 28, SingleWidth, 112);
        _consumeMany.Place(SingleWidth + 20, StageHeight + 42, StageWidth - SingleWidth - 20, 88);
        return (_consumeSingle, _consumeMany);
    }

    /// <param name="lookCloser">Gets each tile with what it shows.</param>
    public void ShowPossibleRewards(IReadOnlyList<Drop> drops, Action<Item, IItemDefinition> lookCloser)
    {
        Drops = drops;
        (Drop, Action<Item, IItemDefinition>)[] tiles = [.. drops.Select(drop => (drop, lookCloser))];
        if (_drops.ObjectPool == null)
            _drops.Initiate(_list, tiles, 0, new Template(nameof(DropTile), DropTile.Build));
        else
            _drops.ChangeList(tiles, -1);
    }

    [Template(WindowNames.UILootbox)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILootbox>();
        var window = view._window = view.Frame("", 1480, 920);
        // In the middle, unless something is to be said below it.
        view._stage = ItemStage.Add(window.Body).Place(0, (BodyHeight - StageHeight) / 2, StageWidth, StageHeight);
        view._story = Kit.Text(window.Body, TextStyle.Strong with { Weight = Weight.Medium, Wraps = true })
            .Aligned(Alignment.Center)
            .Place(0, StageHeight + 16, StageWidth, 96);
        view._priceRow = Kit.Hollow(window.Body, Radius.Button).Place(0, 700, StageWidth, 72).Object;
        Kit.Text(view._priceRow, TextStyle.Strong, Locales.GameUI.ContentPreviewStackLootboxOpenPriceTxt).Beside().Place(28, 0, 320, 72);
        view._price = Kit.Price(view._priceRow, "").At(1, 0, -28, 0, 180, 72);
        view._price.Alignment = Alignment.Right;
        view._priceRow.Active = false;
        view._list = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(window.Body, Radius.Panel).Place(584, 0, 832, BodyHeight).Object)
            .Fill(8, 8, 4, 8);
    }
}
