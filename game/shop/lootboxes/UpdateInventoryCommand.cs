namespace Mercavia;

/// <summary>Asks anew what the player owns, and ends when every source that was asked has answered.</summary>
public sealed class UpdateInventoryCommand(IContext context) : Command(context)
{
    IEnumerable<InventoryPlatform> _platforms = InventoryHelper.NonActivatedItemsPlatforms;
    Action<IItemPlatformAggregator>? _onFinish;

    public UpdateInventoryCommand ForPlatform(InventoryPlatform platform) => ForPlatforms([platform]);

    /// <param name="platforms">Null leaves them as they are.</param>
    public UpdateInventoryCommand ForPlatforms(IEnumerable<InventoryPlatform>? platforms)
    {
        if (platforms != null)
            _platforms = [.. platforms];
        return this;
    }

    /// <summary>Hears of the answers before the command ends.</summary>
    public UpdateInventoryCommand OnFinish(Action<IItemPlatformAggregator> callback)
    {
        _onFinish += callback;
        return this;
    }

    public UpdateInventoryCommand OnFinish(Action callback) => OnFinish(_ => callback());

    protected override void OnExecute(object?[] args)
    {
        var items = ItemPlatformAggregator.UsingPlatforms(_platforms);
        items.RequestUpdatedData(() =>
        {
            _onFinish?.Invoke(items);
            Complete();
        });
    }

    protected override void OnDispose() => _onFinish = null;
}
