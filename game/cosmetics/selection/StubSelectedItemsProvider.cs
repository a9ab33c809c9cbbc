/*
 * Holds a single item id in memory, with one more field for the id that a temporary selection
 * replaces.
 */
namespace Mercavia;

/// <summary>One choice that lasts as long as the program.</summary>
public class StubSelectedItemsProvider(string selected = "") : ISelectedItemsProvider
{
    string _selectedItemId = selected,
        _cachedSelectionId = "";

    public event Action<int, string>? ItemSelected;

    public IReadOnlyList<string> Selection => [_selectedItemId];

    /// <summary>
    /// The slot isn't checked, only passed on to listeners.
    /// </summary>
    public bool TrySelect(int partyIndex, string defId)
    {
        _selectedItemId = defId;
        ItemSelected?.Invoke(partyIndex, defId);
        return true;
    }

    public bool TryTemporarySelect(int partyIndex, string defId)
    {
        (_cachedSelectionId, _selectedItemId) = (_selectedItemId, defId);
        return true;
    }

    /// <summary>
    /// Expects a temporary selection before it: from "a", trying "b" and cancelling gives "a"
    /// again. Neither step raises ItemSelected.
    /// </summary>
    public void CancelTemporarySelection() => (_selectedItemId, _cachedSelectionId) = (_cachedSelectionId, "");

    public bool IsSelected(string? steamId) => _selectedItemId == steamId;

    public void RequestUpdatedData() { }
}
