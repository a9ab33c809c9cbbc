namespace Mercavia;

/// <summary>A number of the player's that changes by itself.</summary>
public interface ISecuredVar
{
    event EventHandler? Changed;

    int Value { get; }
}

/// <summary>One that he can spend.</summary>
public interface ISubtractableVar : ISecuredVar
{
    bool CanSubtract(int delta);

    bool Subtract(int delta);
}

/// <summary>What the player has of each currency and of each thing that can be used up.</summary>
public interface IUserResources
{
    event EventHandler? UserResourcesChanged;

    /// <param name="resourceId">Code of a currency, or id of an item.</param>
    ISubtractableVar GetSubtractableResource(string resourceId);
}
