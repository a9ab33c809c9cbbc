using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>The collectables of one kind, and which of them the player may use: those that everybody may, and those that he has unpacked.</summary>
public class ItemManagerActivator<T> : ItemManagerBase<T>, IItemManagerActivator<T>
    where T : class, IItemDefinition, IItemWithAvaliableProperty
{
    public ItemManagerActivator(IContext context, IDefinitionsCollection<T> config)
        : base(context, config) =>
        ActivatedSkinItemsProvider.InventoryDataUpdated += (_, _) => ActivatedItemsUpdated?.Invoke(this, EventArgs.Empty);

    public event EventHandler? ActivatedItemsUpdated;

    public virtual bool IsActivated(string? steamId) =>
        steamId != null
        && (ActivatedSkinItemsProvider.GetItemsQuantity(steamId) > 0 || this.GetDefinition(steamId)?.IsAlwaysAvailable == true);

    public void ActivateItem(IItemsStack itemsStack, string rarity, string itemType, Action<bool> callback) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .ActivateItem.WithPayload(
                    new
                    {
                        Platform = itemsStack.Platform.ToString(),
                        InstanceID = itemsStack.InstanceIds.FirstOrDefault() ?? "",
                        DefinitionID = itemsStack.Id,
                        Rarity = rarity,
                        Type = itemType,
                    }
                )
                .OnSuccess((string json) => callback(Take(json)))
                .OnFailure(error =>
                {
                    Log.Error($"Could not activate item {itemsStack.Id} : {error}");
                    callback(false);
                })
        );

    /// <summary>Whether the answer names an item of this kind. Who had it already gets stardust for it.</summary>
    bool Take(string json)
    {
        if (json.Length == 0)
            return false;
        JObject reply;
        try
        {
            reply = JObject.Parse(json);
        }
        catch (JsonException e)
        {
            Log.Error($"The answer to an activation can't be read: {e.Message}");
            return false;
        }
        bool confirmed = MarkAsActivated(reply.Value<string>("DefinitionID"));
        if (confirmed)
            ActivatedSkinItemsProvider.RequestUpdatedData();
        if (ulong.TryParse(reply.Value<string>("stardust"), CultureInfo.InvariantCulture, out ulong stardust) && stardust > 0)
            LobbyUIManager.ShowUserRewardWindow(
                new Dictionary<string, ulong> { ["stardust"] = stardust },
                ContentWindowMode.Lootbox,
                hasSteamRewards: false
            );
        return confirmed;
    }

    bool MarkAsActivated(string? defId) => !string.IsNullOrEmpty(defId) && this.GetDefinition(defId) != null;
}

/// <summary>For collections that grow while the game runs.</summary>
public class DynamicItemManagerActivator<T>(IContext context, IDefinitionsCollection<T> config) : ItemManagerActivator<T>(context, config)
    where T : class, IItemDefinition, IItemWithAvaliableProperty
{
    public IDefinitionsCollection<T> DefinitionProvider { get; } = config;

    public override IEnumerable<T> Definitions => DefinitionProvider.Definitions;
}
