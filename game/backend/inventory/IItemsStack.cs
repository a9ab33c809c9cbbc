namespace Mercavia;

/// <summary>Where owned items come from.</summary>
public enum InventoryPlatform
{
    /// <summary>Chosen from a list that the player's data keeps.</summary>
    ActivatedItems = 0,
    SteamItems = 1,

    /// <summary>The backend's inventory.</summary>
    PlayfabItems = 2,
    Smiles3D = 3,
    Undefined = 4,
}

/// <summary>How many of one item a player has, from one source.</summary>
public interface IItemsStack
{
    string Id { get; }

    int Count { get; }

    InventoryPlatform Platform { get; }

    /// <summary>What the backend calls the single pieces.</summary>
    IReadOnlyList<string> InstanceIds { get; }
}
