using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Items that are listed in data which only the backend writes about the player.</summary>
public abstract class ActivatedItemsDataProvider(IContext context) : Entity(context), IItemsDataProvider
{
    List<IItemsStack> _list = [];
    string? _player;

    public event EventHandler? InventoryDataUpdated;

    public abstract InventoryPlatform Id { get; }

    /// <summary>Key of the list.</summary>
    protected abstract string ItemsListKey { get; }

    public int GetItemsQuantity(string id) => _list.Find(stack => stack.Id == id)?.Count ?? 0;

    public IEnumerable<IItemsStack> GetItemsStack() => _list;

    public string GetCustomProperty(IItemsStack stack, string propertyName) => "";

    /// <summary>Whoever waits for the answer must hear of a failure too; the list stays as it was then.</summary>
    public void RequestUpdatedData() =>
        GameService.RequestUserData(
            null,
            DataAccessLevel.Readonly,
            [ItemsListKey],
            (_, data) =>
            {
                // Another account may have no list at all.
                if (_player != UserInfo.MasterId)
                    _list = [];
                _player = UserInfo.MasterId;
                if (data.TryGetValue(ItemsListKey, out string? json))
                    Read(json);
                InventoryDataUpdated?.Invoke(this, EventArgs.Empty);
            },
            _ => InventoryDataUpdated?.Invoke(this, EventArgs.Empty)
        );

    void Read(string json)
    {
        try
        {
            _list = [.. (JsonConvert.DeserializeObject<string[]>(json) ?? []).Select(id => new SingleInstanceItemsStack(Id, id, 1, ""))];
        }
        catch (JsonException e)
        {
            Log.Error($"The list of items under {ItemsListKey} can't be read: {e.Message}");
        }
    }
}

/// <summary>What the player has unpacked and may wear.</summary>
public sealed class ActivatedSkinItemsDataProvider(IContext context) : ActivatedItemsDataProvider(context)
{
    public override InventoryPlatform Id => InventoryPlatform.ActivatedItems;

    protected override string ItemsListKey => UserDataKeys.Config.ActivatedSteamItems;
}
