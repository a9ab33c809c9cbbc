namespace Mercavia;

/// <summary>Tells what the player may wear, and unpacks what he owns.</summary>
public interface IItemActivator
{
    event EventHandler ActivatedItemsUpdated;

    bool IsActivated(string? steamId);

    /// <param name="itemsStack">Owned, and still packed.</param>
    /// <param name="callback">Gets whether the player may wear it now.</param>
    void ActivateItem(IItemsStack itemsStack, string rarity, string itemType, Action<bool> callback);
}

/// <summary>The same with the definitions of one kind.</summary>
public interface IItemManagerActivator<out T> : IItemActivator, IDefinitionsCollection<T>;
