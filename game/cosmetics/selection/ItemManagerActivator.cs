/*
 * Answers which items of one kind the player may use and has the backend unpack the ones he owns.
 * ActivateItem sends the order, and Take turns the reply into the callback's answer, a request for
 * fresh inventory and perhaps a reward window. Ownership isn't stored here: IsActivated asks
 * ActivatedSkinItemsProvider each time, and that provider's updates are passed on as
 * ActivatedItemsUpdated.
 */
using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The collectables of one kind, and which of them the player may use: those that everybody may, and those that he has unpacked.</summary>
public class ItemManagerActivator<T> : ItemManagerBase<T>, IItemManagerActivator<T>
    where T : class, IItemDefinition, IItemWithAvaliableProperty
{
    public ItemManagerActivator(IContext context, IDefinitionsCollection<T> config)
        : base(context, config) =>
        ActivatedSkinItemsProvider.InventoryDataUpdated += (_, _) => ActivatedItemsUpdated?.Invoke(this, EventArgs.Empty);

    public event EventHandler? ActivatedItemsUpdated;

    /// <summary>
    /// An unpacked item counts even without a definition here; an id that is neither unpacked nor
    /// defined gives false, as does null.
    /// </summary>
    public virtual bool IsActivated(string? steamId) =>
        steamId != null
        && (ActivatedSkinItemsProvider.GetItemsQuantity(steamId) > 0 || this.GetDefinition(steamId)?.IsAlwaysAvailable == true);

    /// <summary>
    /// Sends only the first instance of the stack, or an empty id when it has none. A failed call
    /// is logged and gives the callback false.
    /// </summary>
    public void ActivateItem(IItemsStack itemsStack, string rarity, string itemType, Action<bool> callback) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .ActivateItem.WithPayload(
                    new ItemActivation(
                        itemsStack.Platform.ToString(),
                        itemsStack.InstanceIds.FirstOrDefault() ?? "",
                        itemsStack.Id,
                        rarity,
                        itemType
                    )
                )
                .OnSuccess(reply => callback(Take(reply)))
                .OnFailure(error =>
                {
                    Log.Error($"Could not activate item {itemsStack.Id} : {error}");
                    callback(false);
                })
        );

    /// <summary>Whether the answer names an item of this kind. Who had it already gets stardust for it.</summary>
    bool Take(ActivationReply reply)
    {
        bool confirmed = MarkAsActivated(reply.DefinitionID);
        if (confirmed)
            ActivatedSkinItemsProvider.RequestUpdatedData();
        // Independent of the confirmation: a reply without a known item but with stardust "50"
        // still shows 50, while the callback gets false. Missing, unreadable or zero amounts open
        // no window.
        if (ulong.TryParse(reply.Stardust, CultureInfo.InvariantCulture, out ulong stardust) && stardust > 0)
            LobbyUIManager.ShowUserRewardWindow(
                new Dictionary<string, ulong> { ["stardust"] = stardust },
                ContentWindowMode.Lootbox,
                hasSteamRewards: false
            );
        return confirmed;
    }

    /// <summary>
    /// Stores nothing; it only checks that the id is known among these definitions.
    /// </summary>
    bool MarkAsActivated(string? defId) => !string.IsNullOrEmpty(defId) && this.GetDefinition(defId) != null;
}

/// <summary>For collections that grow while the game runs.</summary>
public class DynamicItemManagerActivator<T>(IContext context, IDefinitionsCollection<T> config) : ItemManagerActivator<T>(context, config)
    where T : class, IItemDefinition, IItemWithAvaliableProperty
{
    public IDefinitionsCollection<T> DefinitionProvider { get; } = config;

    /// <summary>
    /// Asks the collection on each read, whereas the base holds on to the sequence it was given at
    /// construction.
    /// </summary>
    public override IEnumerable<T> Definitions => DefinitionProvider.Definitions;
}
