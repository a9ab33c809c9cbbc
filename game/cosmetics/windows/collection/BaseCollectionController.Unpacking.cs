using System.Globalization;

namespace Mercavia;

// What chests gave lies packed in the inventory. Once unpacked it is the player's for good.
partial class BaseCollectionController<TDefinition>
{
    /// <summary>What the player has just unpacked. He wears it as soon as the backend has confirmed that.</summary>
    string? _unpacked;

    void AskToUnpack(IAggregatedItemInfo info) =>
        AtClose(
            LobbyUIManager.Ask(
                SkinIndicatorFactory.Describe(info.Definition).Picture,
                Localization.GetRxLocale(info.KeyHeader, [.. info.ArgsHeader]),
                Localization.GetRxLocale(ActivationDialogKey),
                () => Unpack(info.Definition.ItemId)
            )
        );

    void Unpack(string itemId)
    {
        if (_owned.GetItemsStack(itemId).FirstOrDefault(static stack => stack.Platform == InventoryPlatform.PlayfabItems) is not { } stack)
        {
            LobbyUIManager.SomethingWentWrong();
            return;
        }
        string rarity = ((int)ItemRarityProvider.GetItemRarity(itemId)).ToString(CultureInfo.InvariantCulture);
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        ActivatedItemsProvider.ActivateItem(stack, rarity, Texts, isUnpacked =>
        {
            UIRoot.HideSpinner(SpinnerFlag.Purchase);
            _unpacked = isUnpacked ? itemId : null;
            if (!isUnpacked)
                LobbyUIManager.Complain(
                    SkinIndicatorFactory.Describe(stack.Id)!.Picture,
                    Locales.GameUI.InventoryTxtHeader,
                    Locales.GameUI.InventoryDlgSpareFailed
                );
            // It has left the inventory.
            _owned.RequestUpdatedData();
        });
    }

    void WearUnpacked()
    {
        if (!ActivatedItemsProvider.IsActivated(_unpacked))
            return;
        OnAvailableItemClicked(Find(_unpacked));
        _unpacked = null;
    }
}
