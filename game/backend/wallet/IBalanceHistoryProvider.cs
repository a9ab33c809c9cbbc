using Mercavia.Services;

namespace Mercavia;

/// <summary>How the player's money and items moved of late, newest first. The backend writes it down.</summary>
public interface IBalanceHistoryProvider
{
    IReadOnlyList<BalanceChange> ChipsHistory { get; }

    IReadOnlyList<BalanceChange> GoldHistory { get; }

    /// <summary>Each with the item that came or went. Those that this version of the game doesn't know are left out.</summary>
    IReadOnlyList<(ItemChange Change, IItemDefinition Item)> ItemsHistory { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void RequestData(Action callback, Action? onFailure = null);
}
