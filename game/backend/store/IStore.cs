namespace Mercavia;

/// <summary>Lists what the backend sells.</summary>
public interface IStore
{
    /// <summary>New objects after each refresh.</summary>
    IReadOnlyList<IProduct> Products { get; }

    /// <summary>Nobody knows yet how the last purchase went. Ask before you begin another.</summary>
    bool TransactionIsInProgress { get; }

    /// <summary>The last purchase that failed isn't possible any more. Otherwise it may be tried again later. Nothing was paid in either case.</summary>
    bool WasRefused { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Refresh(Action onComplete, Action onFailure);
}
