using Mercavia.Engine;

namespace Mercavia;

/// <summary>A chest on its pier, and all that may come out of it: the finest first, what the player has already last.</summary>
public sealed class UILootbox : UIWindowCommonView
{
    const float StageWidth = 560,
        StageHeight = 576,
        BodyHeight = 772,
        /// <summary>Of the window, above and below what it holds.</summary>
        Around = 148,
        ListWidth = 832,
        SingleWidth = 300;

    const int Columns = 5;

    DynamicScroll<(Drop, Action<Item, IItemDefinition>), DropTile>? _drops;
    PaperWindow _window = null!;
    ItemStage _stage = null!;
    Surface _hollow = null!;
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
        _drops?.Dispose();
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
        Arrange(BodyHeight, 0);
        _story.Say(story);
        _priceRow.Active = true;
        _price.Show(price);
    }

    /// <summary>How many the player has.</summary>
    public void ShowCount(int count) => _stage.ShowCount(count);

    /// <summary>Offers to open one, or all that can be opened at once.</summary>
    public (LootboxConsumeButton Single, LootboxConsumeButton Many) ShowButtons(int available)
    {
        Arrange(BodyHeight, 0);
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
        if (_drops != null)
        {
            _drops.ChangeList(tiles, -1);
            return;
        }
        int columns = Math.Clamp(tiles.Length, 3, Columns);
        if (columns < Columns)
            ShowLarge((float)Columns / columns);
        _drops = new() { Columns = columns };
        _drops.Initiate(_list, tiles, 0, new Template(nameof(DropTile), DropTile.Build));
    }

    /// <summary>A handful of things stands beside the stage as high as that is, instead of in a corner of a tall list.</summary>
    void ShowLarge(float scale)
    {
        Arrange(StageHeight, 0);
        _list.Place(8, (StageHeight - DropTile.Line * scale) / 2, (ListWidth - 16) / scale, DropTile.Line);
        _list.Rect.LocalScale = new(scale, scale, 1);
    }

    /// <param name="height">Of all that the window holds.</param>
    /// <param name="stage">Where the stage begins.</param>
    void Arrange(float height, float stage)
    {
        _window.Rect.Height = height + Around;
        _stage.Place(0, stage, StageWidth, StageHeight);
        _hollow.Place(584, 0, ListWidth, height);
    }

    [Template(WindowNames.UILootbox)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILootbox>();
        var window = view._window = view.Frame("", 1480, BodyHeight + Around);
        view._stage = ItemStage.Add(window.Body);
        view._story = Kit.Text(window.Body, TextStyle.Strong with { Weight = Weight.Medium, Wraps = true })
            .Aligned(Alignment.Center)
            .Place(0, StageHeight + 16, StageWidth, 96);
        view._priceRow = Kit.Hollow(window.Body, Radius.Button).Place(0, 700, StageWidth, 72).Object;
        Kit.Text(view._priceRow, TextStyle.Strong, Locales.GameUI.ContentPreviewStackLootboxOpenPriceTxt).Beside().Place(28, 0, 320, 72);
        view._price = Kit.Price(view._priceRow, "").At(1, 0, -28, 0, 180, 72);
        view._price.Alignment = Alignment.Right;
        view._priceRow.Active = false;
        view._hollow = Kit.Hollow(window.Body, Radius.Panel);
        view._list = Kit.Scroll<DynamicScrollRect>(view._hollow.Object).Fill(8, 8, 4, 8);
        // In the middle, unless something is to be said below it.
        view.Arrange(BodyHeight, (BodyHeight - StageHeight) / 2);
    }
}
