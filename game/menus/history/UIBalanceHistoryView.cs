/*
 * Lays out three tabs, for chips, gold and items, each with a scrolling list and a coloured stage
 * that sums it up. Build makes the frame, the tabs and the shared body; Show then adds a page and
 * a stage for each tab and opens the first. Pages belong to the tabs, but stages lie in the body
 * and are kept in _stages, so ShowStage has to switch them by index whenever the tab changes.
 * OnDestroy disposes the lists.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The heap as it is now on the left, on the right how it came to be so, newest first.</summary>
public sealed class UIBalanceHistoryView : UIWindowCommonView
{
    /// <summary>
    /// The stage takes the left 400, and the tabs and lists begin at 424, after a gap of 24.
    /// </summary>
    const float StageWidth = 400,
        ListLeft = StageWidth + 24,
        ListWidth = 912,
        BodyHeight = 752;

    /// <summary>Of the rows, from the left edge of the page.</summary>
    const float Margin = 6;

    readonly DynamicScroll<BalanceChange, UICurrencyBalanceHistoryEntryView> _chips = new(),
        _gold = new();
    readonly DynamicScroll<(ItemChange, Thing), UIItemBalanceHistoryEntryView> _items = new();
    /// <summary>
    /// One stage for each tab, in the order the tabs were added. ShowStage pairs them by index, so
    /// a page added without a stage would shift the ones after it.
    /// </summary>
    readonly List<SceneObject> _stages = [];
    Tabs _tabs = null!;
    Placeholder _placeholder = null!;
    SceneObject _body = null!;

    public void ShowLoading() => _placeholder.ShowLoading();

    public void ShowFailure(Action again) => _placeholder.ShowFailure(again);

    /// <summary>
    /// To be called once for a window: each call adds three more pages and stages and initiates the
    /// lists, and nothing here clears the earlier ones. Changes must come newest first, because the
    /// stages read their present state from entry 0.
    /// </summary>
    public void Show(IReadOnlyList<BalanceChange> chips, IReadOnlyList<BalanceChange> gold, IReadOnlyList<(ItemChange, Thing)> items)
    {
        _placeholder.ShowEmpty(false);
        AddCurrency(_chips, chips, Locales.GameUI.BalanceHistoryChipsHeader, Glaze.Sea, Coins.Chip, Hoards.Chips);
        AddCurrency(_gold, gold, Locales.GameUI.BalanceHistoryGoldHeader, Glaze.Sun, Coins.Gold, Hoards.Gold);
        AddItems(items);
        // Hooked up after the stages exist. The direct call below is needed because AddStage
        // leaves each new stage as it was created, and they all lie in the same place.
        _tabs.Changed.Keep(ShowStage);
        ShowStage(0);
    }

    void ShowStage(int tab)
    {
        foreach (var (i, stage) in _stages.Index())
            stage.Active = i == tab;
    }

    void AddCurrency(
        DynamicScroll<BalanceChange, UICurrencyBalanceHistoryEntryView> list,
        IReadOnlyList<BalanceChange> changes,
        Phrase name,
        Glaze glaze,
        Picture coin,
        Func<int, Sprite> heap
    )
    {
        var page = AddPage(name, coin, Locales.GameUI.BalanceHistoryOperationColumnTxt, Locales.GameUI.BalanceHistoryBalanceColumnTxt);
        list.Placeholder = Kit.Placeholder(page, Locales.GameUI.InventoryTxtItemEmpty, coin);
        list.Initiate(Kit.Scroll<DynamicScrollRect>(page).Fill(), changes, 0, UICurrencyBalanceHistoryEntryView.Of(coin));
        // The balance after the newest change is the present one, so nothing is added up. Without
        // any change the stage shows 0, and the line on how many changes are listed stays empty.
        long sum = changes.Count > 0 ? changes[0].Balance : 0;
        var stage = AddStage(
            glaze,
            Formatter.FormatLong(sum),
            changes.Count > 0 ? Locales.GameUI.BalanceHistoryOpreationLimitTxt($"{changes.Count}") : ""
        );
        // Ten times as much is one step higher.
        int size = Math.Clamp((int)Math.Log10(Math.Max(1, sum)), 0, Hoards.Sizes - 1);
        // The heap grows with the digits of the sum: 12,345 has a logarithm of about 4.09, which
        // is cut to step 4, or to the last step if there are fewer. Math.Max turns zero and
        // negative sums into 1, whose logarithm is 0, so they get the smallest heap.
        Kit.Art(stage, heap(size), 430).At(.5f, 0, 0, 84).Shadow = null;
    }

    void AddItems(IReadOnlyList<(ItemChange Change, Thing Thing)> items)
    {
        var page = AddPage(
            Locales.GameUI.BalanceHistoryItemsHeader,
            Emoji.WrappedGift,
            Locales.GameUI.BalanceHistoryItemNameColumnTxt,
            Locales.GameUI.BalanceHistoryOperationColumnTxt
        );
        _items.Placeholder = Kit.Placeholder(page, Locales.GameUI.InventoryTxtItemEmpty, Emoji.WrappedGift);
        _items.Initiate(
            Kit.Scroll<DynamicScrollRect>(page).Fill(),
            items,
            0,
            new Template(nameof(UIItemBalanceHistoryEntryView), UIItemBalanceHistoryEntryView.Build)
        );
        // The newest entry lends the stage its colour, name and picture, even if that item was
        // lost. An empty list falls back to a plain shell ground and a wrapped gift.
        var newest = items.Count > 0 ? items[0].Thing : null;
        var stage = AddStage(
            newest?.Glaze ?? Glaze.Shell,
            newest?.Story?.Invoke().Name ?? "",
            items.Count > 0 ? Locales.GameUI.BalanceHistoryOpreationItemsLimitTxt($"{items.Count}") : ""
        );
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 286, 384, 192);
        Kit.Art(stage, newest?.Picture ?? Emoji.WrappedGift, 290).At(.5f, 0, 0, 120).Shadow = null;
    }

    /// <summary>The ground of a list, below the names of its columns.</summary>
    SceneObject AddPage(Phrase name, Picture art, Phrase third, Phrase last)
    {
        // Height of the line of column names; the list's ground starts 4 below it. The labels add
        // Margin to the columns of HistoryRow, so time, for one, stands at 6 + 192 = 198. Moving a
        // column there moves its heading too.
        const float Head = 34;
        var page = _tabs.AddPage(name, art);
        page.Rect.Fill(ListLeft, 88, 0, 0);
        Kit.Label(page, Locales.GameUI.BalanceHistoryDateColumnTxt).Beside().Place(Margin + HistoryRow.DateColumn, 0, 134, Head);
        Kit.Label(page, Locales.GameUI.BalanceHistoryTimeColumnTxt).Beside().Place(Margin + HistoryRow.TimeColumn, 0, 84, Head);
        Kit.Label(page, third).Beside().Place(Margin + HistoryRow.ThirdColumn, 0, 260, Head);
        Kit.Label(page, last).Aligned(Alignment.Right).Beside().At(1, 0, -34, 0, 260, Head);
        // Returns the hollow, not the page, so that lists and placeholders added by the callers
        // stay below the column names.
        return Kit.Hollow(page, Radius.Button).Fill(0, Head + 4, 0, 0).Object;
    }

    SceneObject AddStage(Glaze glaze, string sum, Phrase words)
    {
        var stage = Kit.Surface(_body, new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .12f))
            .Place(0, 0, StageWidth, BodyHeight)
            .Object;
        Kit.Surface(stage, new GlowLook(SkiaSharp.SKColors.White.Faint(.85f))).At(.5f, 0, 0, 10, 540, 540);
        Kit.Text(stage, TextStyle.Title with { Size = 56 }, sum).On(glaze).Aligned(Alignment.Center).Place(16, 492, StageWidth - 32, 72);
        Kit.Text(stage, TextStyle.Strong with { Wraps = true }, words)
            .On(glaze)
            .Aligned(Alignment.Center)
            .Place(36, 574, StageWidth - 72, 76);
        _stages.Add(stage);
        return stage;
    }

    protected override void OnDestroy()
    {
        _chips.Dispose();
        _gold.Dispose();
        _items.Dispose();
        base.OnDestroy();
    }

    [Template(WindowNames.UIBalanceHistoryView)]
    static void Build(SceneObject root)
    {
        // These fields must be set before Show runs: AddPage needs _tabs, and AddStage needs
        // _body. The placeholder is a sibling of its Contents, not a child, so it can stand in for
        // them while they are hidden.
        var view = root.Add<UIBalanceHistoryView>();
        var window = view.Frame(Locales.GameUI.BalanceHistoryTxtHeader, 1400, 900);
        view._placeholder = Kit.Placeholder(window.Body);
        var body = view._body = window.Body.AddRect("Contents");
        body.Rect.Fill();
        view._placeholder.Contents = body;
        view._tabs = Kit.Tabs(body).Place(ListLeft, 0, ListWidth, 76);
    }
}
