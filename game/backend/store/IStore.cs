namespace Mercavia;

/// <summary>Lists what the backend sells.</summary>
public interface IStore
{
    /// <summary>New objects after each refresh.</summary>
    IReadOnlyList<IProduct> Products { get; }

    /// <summary>A purchase is on its way. Ask before you begin another.</summary>
    bool TransactionIsInProgress { get; }

    /// <summary>The last purchase that failed had been judged: nothing was paid. Otherwise nobody knows, for no answer came.</summary>
    bool WasRefused { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Refresh(Action onComplete, Action onFailure);
}
