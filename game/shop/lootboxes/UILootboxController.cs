/*
 * Runs the window for one kind of chest that the player owns. Open shows the chest and its
 * buttons, and every inventory update refreshes both, or closes the window when none is left. A
 * click goes through ConsumeLootboxes, which checks for an open order, the price of missing keys
 * and the player's funds, and then to Unlock, which sends the order by way of Steam or straight to
 * the backend. Both ways end in the same Show for the prizes.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Chests of a kind that the player has, and may open.</summary>
public sealed record OwnedLootbox(LootboxDefinition Chest) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndLootBox;
}

/// <summary>
/// Opens one of the player's chests, or up to ten at once. The backend does all of it in one go, keys included: when it refuses, nothing has
/// been opened or paid.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndLootBox)]
public sealed class UILootboxController(IContext context) : UIStackContentController<OwnedLootbox>(context)
{
    LootboxDefinition _chest = null!;

    int StackCount => PlayerInventoryService.GetItemsQuantity(_chest.ItemId);

    /// <summary>
    /// Read anew from the inventory each time, so the second button's label, price and count agree
    /// after an update.
    /// </summary>
    int AmountAvailable => Math.Min(StackCount, LootboxOpening.Most);

    protected override void Open(IUIBinder binder, OwnedLootbox request)
    {
        _chest = request.Chest;
        // Without the backend's settings neither contents nor key price are known, so it stops
        // before it subscribes to anything.
        if (_chest.External == null)
        {
            Log.Error($"#lootboxes the backend knows no lootbox {_chest.ItemId}");
            LobbyUIManager.SomethingWentWrong();
            return;
        }
        Show(binder, _chest.NameLocaleKey, Picture.At(_chest.PreviewPath), StackCount, _chest.External);
        ShowButtons();
        PlayerInventoryService.InventoryDataUpdated += OnInventoryDataUpdated;
        // The inventory service is not the window's own, so the handler has to be taken off again,
        // or it would go on working on a closed view.
        AtClose(() => PlayerInventoryService.InventoryDataUpdated -= OnInventoryDataUpdated);
    }

    void ShowButtons()
    {
        var (single, many) = View.ShowButtons(AmountAvailable);
        ShowButton(single, 1);
        ShowButton(many, AmountAvailable);

        void ShowButton(LootboxConsumeButton button, int count)
        {
            this.ShowPrice(button, LootboxesManager.GetKeyPrice(_chest, count));
            // This runs again for the same two buttons at each update, as the count in the handler
            // has to follow the stack.
            button.Clicked.Set(() => ConsumeLootboxes(count));
        }
    }

    void OnInventoryDataUpdated(object? sender, EventArgs e)
    {
        // Comes first, because an empty stack leaves nothing to count or offer.
        if (StackCount == 0)
        {
            Close();
            return;
        }
        View.ShowCount(StackCount);
        UpdateContent(_chest.External);
        ShowButtons();
    }

    /// <summary>
    /// The price covers missing keys only: for 5 chests and 2 keys it is that of 3. No price, or
    /// one of zero, opens at once without a question; otherwise the player must be able to pay and
    /// then agree.
    /// </summary>
    void ConsumeLootboxes(int count)
    {
        // Until it's known how the last one went, nobody can say what chests and gold are left.
        if (Orders.IsOpen(CloudScripts.OpenLootboxes.Name))
            Orders.Await();
        else if (LootboxesManager.GetKeyPrice(_chest, count) is not { Value: > 0 } price)
            Unlock(count, 0);
        else if (!CurrencyDataProvider.CanSubtract(price.Currency.ID, (int)price.Value))
            LobbyUIManager.TellNotEnough(price.Currency);
        else
            AtClose(
                LobbyUIManager.Ask(
                    new DialogData(Emoji.Key, Localization.GetRxLocale(_chest.NameLocaleKey))
                        .WithDescription(
                            count == 1
                                ? Locales.GameSkins.LootboxesDlgOpenConfirm(price.Words)
                                : Locales.GameSkins.LootboxesDlgOpenManyConfirm($"{count}", price.Words)
                        )
                        .InDoubt(),
                    () => Unlock(count, (int)price.Value)
                )
            );
    }

    /// <summary>
    /// The gold is the sum agreed for all the chests together, not for each; 0 when no key has to
    /// be bought.
    /// </summary>
    void Unlock(int count, int gold)
    {
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        var chests = ItemPlatformAggregator.UsingPlatforms(InventoryHelper.NonActivatedItemsPlatforms).GetItemsStack(_chest.ItemId);
        // A stack in Steam goes first, and its chests have to be converted before the backend can
        // open them.
        if (chests.FirstOrDefault(stack => stack.Platform == InventoryPlatform.SteamItems) is { } stack)
        {
            // When this fails, the command itself tells the player and Show isn't called, so
            // OnDone has to hide the spinner.
            new OpenSteamLootboxesCommand(Context, stack, count, gold)
                .OnFinish(Show)
                .OnDone(() => UIRoot.HideSpinner(SpinnerFlag.Purchase))
                .Execute();
            return;
        }
        GameService.ExecuteCloudScript(
            CloudScripts
                .OpenLootboxes.WithPayload(new(_chest.ItemId, count, gold))
                .OnSuccess(Show)
                .OnFailure(error =>
                {
                    Log.Error($"#lootboxes {count} of {_chest.ItemId} can't be opened: {error}");
                    UIRoot.HideSpinner(SpinnerFlag.Purchase);
                    LobbyUIManager.Tell(Emoji.Locked, Localization.GetRxLocale(_chest.NameLocaleKey), Locales.GameUI.LootboxErrorTxtPopup);
                    // Fresh data puts the counts right if the refusal came from an outdated
                    // inventory.
                    ItemDataProvider.RequestUpdatedData();
                })
        );

        void Show(List<LootboxPrize> prizes)
        {
            // One event for each chest, with its share in whole gold: 100 for 3 chests is reported
            // as 33 three times.
            for (int i = 0; i < count; i++)
                AnalyticsManager?.LootboxModule.Opened(_chest.AnalyticsAlias, gold / count);
            UIRoot.HideSpinner(SpinnerFlag.Purchase);
            LateArrivals.Show(this, new OpenedLootboxes(_chest, prizes));
            ItemDataProvider.RequestUpdatedData();
        }
    }
}
