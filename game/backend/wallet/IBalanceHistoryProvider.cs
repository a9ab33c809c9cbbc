namespace Mercavia;

/// <summary>How the player's money and items moved, newest first. The backend writes it down.</summary>
public interface IBalanceHistoryProvider
{
    IReadOnlyList<ICurrencyBalanceHistoryEntry> ChipsHistory { get; }

    IReadOnlyList<ICurrencyBalanceHistoryEntry> GoldHistory { get; }

    IReadOnlyList<IItemBalanceHistoryEntry> ItemsHistory { get; }

    /// <param name="callback">Runs only when the backend has answered.</param>
    void RequestData(Action callback);
}

/// <summary>One change of a balance.</summary>
public interface ICurrencyBalanceHistoryEntry
{
    DateTime Date { get; }

    /// <summary>What there was after it.</summary>
    int Balance { get; }

    /// <summary>Below zero for money spent.</summary>
    int Change { get; }
}

/// <summary>An item that came or went.</summary>
public interface IItemBalanceHistoryEntry
{
    DateTime Date { get; }

    string ItemId { get; }

    bool IsReceived { get; }

    IItemDefinition ItemDefinition { get; }
}
