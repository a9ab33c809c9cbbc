namespace Mercavia;

/// <summary>
/// Hands out one number for each currency and item, the same one every time. It's tied to the player's inventory from the start, so that
/// whoever asks early sees it change too.
/// </summary>
public sealed class UserResources : Entity, IUserResources
{
    readonly Dictionary<string, ISubtractableVar> _subtractableVars = [];

    public UserResources(IContext context)
        : base(context)
    {
        PlayerInventoryService.InventoryDataUpdated += (_, _) => UserResourcesChanged?.Invoke(this, EventArgs.Empty);
        PlayerInventoryService.CurrencyDataUpdated += (_, _) => UserResourcesChanged?.Invoke(this, EventArgs.Empty);
        GameService.ExecuteAfterLogin(() => PlayerInventoryService.RequestUpdatedData(null, null));
    }

    public event EventHandler? UserResourcesChanged;

    public ISubtractableVar GetSubtractableResource(string resourceId)
    {
        if (!_subtractableVars.TryGetValue(resourceId, out var resource))
            _subtractableVars[resourceId] = resource = VirtualCurrency.GetByID(resourceId).IsNotEmpty
                ? new SecuredVarAsCurrency(PlayerInventoryService, resourceId)
                : new SecuredVarAsInventoryItem(PlayerInventoryService, resourceId);
        return resource;
    }
}
