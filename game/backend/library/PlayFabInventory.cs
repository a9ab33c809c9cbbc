using Mercavia.Services;

namespace Mercavia.Backend;

/// <summary>What the player has of an item, under an id of the program's own.</summary>
public interface IItem : IConsumable, ICountable, IGrantable, IIdentifiable
{
    /// <summary>Amounts by currency or item id that come with it.</summary>
    IReadOnlyDictionary<string, int> Bundled { get; }
}

/// <summary>All his items, and those that he could have.</summary>
public interface IInventory : IRefreshable
{
    IReadOnlyList<IItem> Items { get; }
}

/// <summary>An entry for each piece that the player has, and one with none for each item that he lacks.</summary>
/// <param name="itemMap">Item ids, and what the backend calls them.</param>
public sealed class PlayFabInventory(IContext context, IReadOnlyList<KeyValuePair<string, string>> itemMap) : Entity(context), IInventory
{
    public IReadOnlyList<IItem> Items { get; private set; } = [];

    BackendClient Client => Context.Get<BackendClient>()!;

    public void Refresh(Action onComplete, Action onFailure) =>
        Client.Ask(
            this,
            new GetCatalogue(),
            catalogue =>
                Client.Ask(
                    this,
                    new GetInventory(),
                    owned =>
                    {
                        Items = [.. itemMap.SelectMany(pair => List(pair.Key, pair.Value, catalogue, owned.Items))];
                        onComplete();
                    },
                    onFailure
                ),
            onFailure
        );

    IEnumerable<Item> List(string id, string backendId, IReadOnlyList<CatalogueItem> catalogue, IReadOnlyList<ItemInstance> owned)
    {
        if (catalogue.FirstOrDefault(item => item.ItemId == backendId) is not { } entry)
        {
            Log.Error($"The CatalogItem is not found for the PlayFabItemId \"{backendId}\"!");
            return [];
        }
        return owned.Where(piece => piece.ItemId == backendId).DefaultIfEmpty().Select(piece => new Item(this, id, entry, piece));
    }

    sealed class Item(PlayFabInventory inventory, string id, CatalogueItem entry, ItemInstance? piece) : IItem
    {
        public string Id => id;

        public int Count { get; private set; } = piece == null ? 0 : piece.RemainingUses ?? 1;

        public IReadOnlyDictionary<string, int> Bundled => entry.Contents ?? new Dictionary<string, int>();

        public void Consume(uint count, Action onComplete, Action onFailure)
        {
            if (piece == null)
            {
                onFailure();
                return;
            }
            inventory.Client.Ask(
                inventory,
                new ConsumeItem(piece.InstanceId, count),
                left =>
                {
                    Count = left.RemainingUses;
                    onComplete();
                },
                onFailure
            );
        }

        public void Grant(uint count, Action onComplete, Action onFailure) => onFailure();
    }
}
