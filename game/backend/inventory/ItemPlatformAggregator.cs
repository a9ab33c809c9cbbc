namespace Mercavia;

/// <inheritdoc cref="IItemPlatformAggregator"/>
public sealed class ItemPlatformAggregator(IContext context) : Entity(context), IItemPlatformAggregator, ICompositePlatformItemsProvider
{
    readonly OrderedDictionary<InventoryPlatform, IItemsDataProvider> _usedPlatforms = [];
    readonly HashSet<InventoryPlatform> _waitingResponse = [];
    readonly Dictionary<string, ItemPlatformAggregator> _views = [];

    public event EventHandler? InventoryDataUpdated;

    public void AddProvider(IItemsDataProvider provider)
    {
        if (!_usedPlatforms.TryAdd(provider.Id, provider))
        {
            Log.Error($"Error adding the platform: {provider.Id}, which is already in the list of used ones");
            return;
        }
        provider.InventoryDataUpdated += (_, _) => OnPlatformUpdated(provider.Id);
    }

    /// <summary>Nobody gives views back, so there is one for each choice of platforms.</summary>
    public IItemPlatformAggregator UsingPlatforms(IEnumerable<InventoryPlatform> platforms)
    {
        var providers = platforms.Where(_usedPlatforms.ContainsKey).Select(platform => _usedPlatforms[platform]).ToArray();
        string key = string.Join(' ', providers.Select(provider => provider.Id));
        if (!_views.TryGetValue(key, out var view))
        {
            _views[key] = view = new ItemPlatformAggregator(Context);
            foreach (var provider in providers)
                view.AddProvider(provider);
        }
        return view;
    }

    public void RequestUpdatedData()
    {
        foreach (var (platform, provider) in _usedPlatforms)
        {
            _waitingResponse.Add(platform);
            provider.RequestUpdatedData();
        }
    }

    public IEnumerable<IItemsStack> GetItemsStack() => _usedPlatforms.Values.SelectMany(provider => provider.GetItemsStack());

    public IEnumerable<IItemsStack> GetItemsStack(string defID) => GetItemsStack().Where(stack => stack.Id == defID);

    public string? GetCustomProperty(string propertyName, IItemsStack itemsStack) =>
        _usedPlatforms.TryGetValue(itemsStack.Platform, out var provider) ? provider.GetCustomProperty(itemsStack, propertyName) : "";

    public ISubtractableVar? GetSubtractableItems(IItemsStack stack) =>
        _usedPlatforms.GetValueOrDefault(stack.Platform) is IItemsDataProviderConsumable provider
            ? new SecuredVarAsInventoryItem(provider, stack.Id)
            : null;

    public int GetItemsQuantity(string itemDefID) => GetItemsStack(itemDefID).Sum(stack => stack.Count);

    void OnPlatformUpdated(InventoryPlatform platform)
    {
        _waitingResponse.Remove(platform);
        if (_waitingResponse.Count == 0)
            InventoryDataUpdated?.Invoke(this, EventArgs.Empty);
    }
}
