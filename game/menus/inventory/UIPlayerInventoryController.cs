/*
 * Gathers the player's items into stacks, splits chests from the rest and gives each stack the
 * action its tile runs. Initialize wires the buttons, draws what is known and asks for fresh data.
 * Each inventory update leads through ShowNews, which redraws at once and again when the spare
 * pieces have arrived in _spare. A spare piece can be turned to stardust by way of OfferStardust
 * and TurnToStardust.
 */
using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Shows what lies packed in the player's inventory. Chests can be opened there, and spare pieces turned to stardust.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndInventory)]
public sealed class UIPlayerInventoryController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIPlayerInventoryView _view = null!;
    /// <summary>
    /// By item id. It is empty until the first answer, so no tile offers stardust before then;
    /// later the last answer stays in use until a new one replaces it.
    /// </summary>
    IReadOnlyDictionary<string, SparePiece> _spare = new Dictionary<string, SparePiece>();

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIPlayerInventoryView>(binder, WindowNames.UIPlayerInventoryView, GUILayer.Windows);
        _view.History.Clicked.Set(() => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBalanceHistory));
        _view.MoreLootboxes.Clicked.Set(() => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLootboxInstructions));
        _view.OfferShop(
            LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndStore)
                ? () => LobbyUIManager.Show(new ShopVisit(LogicAtomWindowLobby.WndCinemaStore))
                : null
        );
        RefreshView();
        // The handler is attached before fresh data is requested, so an update raised in answer
        // isn't missed. It must come off at close, or the event would go on holding and calling a
        // closed window.
        PlayerInventoryService.InventoryDataUpdated += OnInventoryDataUpdated;
        AtClose(() => PlayerInventoryService.InventoryDataUpdated -= OnInventoryDataUpdated);
        ItemDataProvider.RequestUpdatedData();
    }

    /// <summary>
    /// While a chest is being opened, the redraw waits until that window is about to close.
    /// WhileOpen drops it if the inventory has closed by then.
    /// </summary>
    void OnInventoryDataUpdated(object? sender, EventArgs e)
    {
        // What is in a chest doesn't stand here before it has come out.
        if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLootboxOpening))
            LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndLootboxOpening).OnBeforeClosed(WhileOpen<WindowResult>(_ => ShowNews()));
        else
            ShowNews();
    }

    void ShowNews()
    {
        // Drawn twice on purpose: the counts are shown straight away with the spare pieces known
        // so far, and the second pass adds the new ones.
        RefreshView();
        GameService.ExecuteCloudScript(
            CloudScripts.GetSparePieces.OnSuccess(
                WhileOpen<Dictionary<string, SparePiece>>(spare =>
                {
                    _spare = spare;
                    RefreshView();
                })
            )
        );
    }

    void RefreshView()
    {
        // Stacks with the same id become one, so counts of 2 and 3 give a single tile with 5. Ids
        // without a definition and sums of zero or less are dropped. Ids that aren't whole numbers
        // get -1 and come first, sorted by id; the others go by value, so 9 stands before 10,
        // which sorting as text would reverse.
        InventoryStack[] stacks =
        [
            .. from stack in PlayerInventoryService.GetItemsStack()
            group stack.Count by stack.Id into counts
            let count = counts.Sum()
            let item = Belongings.GetDefinition(counts.Key)
            where item != null && count > 0
            // Names before numbers.
            let number = int.TryParse(item.ItemId, CultureInfo.InvariantCulture, out int value) ? value : -1
            orderby number, item.ItemId
            select Describe(item, count),
        ];
        // Only chests with an External part go on the shelf; other chests lie among the items. A
        // lookup gives an empty sequence for a missing key, so neither half needs a check.
        var lootboxes = stacks.ToLookup(static stack => stack.Item is LootboxDefinition { External: not null });
        _view.Show([.. lootboxes[true]], [.. lootboxes[false]]);
    }

    InventoryStack Describe(IItemDefinition item, int count)
    {
        var spare = _spare.GetValueOrDefault(item.ItemId);
        // The order of the cases counts: a chest is opened even if it has spare pieces, a spare
        // item is offered for stardust, and anything else is previewed. The spare piece is passed
        // on in every case, since the item tile sparkles by it.
        return new(
            item,
            SkinIndicatorFactory.Describe(item, (ulong)count),
            count,
            item is LootboxDefinition { External: not null } lootbox ? () => LobbyUIManager.Show(new OwnedLootbox(lootbox))
                : spare != null ? () => OfferStardust(item, spare)
                : () => LobbyUIManager.Show(new ItemPreview(item)),
            spare
        );
    }

    /// <summary>
    /// The dialog names the whole yield: 3 spare pieces at 20 stardust each show as 60. Yes turns
    /// all of them at once, No opens the preview, and any other answer does nothing. What Tell
    /// returns goes to AtClose, which ties the dialog to this window.
    /// </summary>
    void OfferStardust(IItemDefinition item, SparePiece spare) =>
        AtClose(
            LobbyUIManager.Tell(
                new DialogData(
                    SkinIndicatorFactory.Describe(item).Picture,
                    Localization.GetRxLocale(item.NameLocaleKey, [.. item.NameLocaleArgs])
                )
                    .WithDescription(
                        Locales.GameUI.InventoryDlgSpare(
                            Formatter.FormatInt(spare.Count),
                            Formatter.FormatInt(spare.Count * spare.Stardust)
                        )
                    )
                    .WithButton(Locales.GameUI.InventoryBtnToStardust, ButtonCommands.Confirm)
                    .WithButton(Locales.GameUI.InventoryBtnLook, ButtonCommands.Close)
                    .WithClose(),
                answer =>
                {
                    if (answer == WindowResult.Yes)
                        TurnToStardust(item, spare.Count);
                    else if (answer == WindowResult.No)
                        LobbyUIManager.Show(new ItemPreview(item));
                }
            )
        );

    void TurnToStardust(IItemDefinition item, int count)
    {
        // Stands until the exchange is settled; the failure path takes it down before it shows its
        // message.
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        GameService.ExecuteCloudScript(
            CloudScripts
                .TurnToStardust.WithPayload(new(item.ItemId, count))
                .MakeSeveralAttempts()
                .OnSuccess(stardust => RewardsDisplayer.HandOver([stardust]))
                .OnFailure(error =>
                {
                    Log.Error(error);
                    UIRoot.HideSpinner(SpinnerFlag.Purchase);
                    LobbyUIManager.Complain(Engine.Emoji.Teapot, Locales.GameUI.InventoryTxtHeader, Locales.GameUI.InventoryDlgSpareFailed);
                    // After a failure the tiles may no longer match the real stock, so it is
                    // loaded anew.
                    ItemDataProvider.RequestUpdatedData();
                })
        );
    }
}
