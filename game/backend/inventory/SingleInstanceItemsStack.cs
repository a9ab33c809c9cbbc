namespace Mercavia;

/// <summary>Items that the backend counts as one piece.</summary>
public sealed class SingleInstanceItemsStack(InventoryPlatform platform, string id, int count, string instanceId) : IItemsStack
{
    public string Id => id;

    public int Count => count;

    public InventoryPlatform Platform => platform;

    public IReadOnlyList<string> InstanceIds { get; } = [instanceId];
}
