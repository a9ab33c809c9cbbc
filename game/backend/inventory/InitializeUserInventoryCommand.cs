namespace Mercavia;

/// <summary>Waits until every source of items has told what the player owns.</summary>
sealed class InitializeUserInventoryCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args) =>
        ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms).RequestUpdatedData(Complete);
}
