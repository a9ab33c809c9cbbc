namespace Mercavia;

/// <summary>What a player chose of one kind of collectables, in a fixed number of slots.</summary>
public interface ISelectedItemsProvider
{
    /// <summary>Another item stands in a slot.</summary>
    event Action<int, string> ItemSelected;

    /// <summary>Item ids by slot.</summary>
    IReadOnlyList<string> Selection { get; }

    /// <summary>Puts an item into a slot, for good. False when there is no such slot.</summary>
    bool TrySelect(int partyIndex, string defId);

    /// <summary>The same until <see cref="CancelTemporarySelection"/>: a match can demand something.</summary>
    bool TryTemporarySelect(int partyIndex, string defId);

    void CancelTemporarySelection();

    bool IsSelected(string? steamId);

    /// <summary>Asks the backend for what was chosen last.</summary>
    void RequestUpdatedData();
}
