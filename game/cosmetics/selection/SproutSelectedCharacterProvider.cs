/*
 * Offers all usable characters at once, so every attempt to select is refused and cancelling or
 * refreshing does nothing. The list is built on first read and rebuilt when CharactersDataProvider
 * reports a change.
 */
namespace Mercavia;

/// <summary>Instead of a party: every character that the player may use or owns. There is nothing to choose.</summary>
public sealed class SproutSelectedCharacterProvider : Entity, ISelectedItemsProvider
{
    List<string> _selectedItemsList = [];

    public SproutSelectedCharacterProvider(IContext context)
        : base(context) => CharactersDataProvider.ActivatedItemsUpdated += (_, _) => _selectedItemsList = CreateSelection();

    public event Action<int, string>? ItemSelected
    {
        // Listeners are dropped, as no slot ever changes singly.
        add { }
        remove { }
    }

    public IReadOnlyList<string> Selection
    {
        get
        {
            // While nobody qualifies the list stays empty and is built again on each read.
            if (_selectedItemsList.Count == 0)
                _selectedItemsList = CreateSelection();
            // A copy, so that callers can't alter the kept list.
            return [.. _selectedItemsList];
        }
    }

    public bool TrySelect(int partyIndex, string defId) => false;

    public bool TryTemporarySelect(int partyIndex, string defId) => false;

    public void CancelTemporarySelection() { }

    public bool IsSelected(string? steamId) => steamId != null && Selection.Contains(steamId);

    public void RequestUpdatedData() { }

    List<string> CreateSelection()
    {
        // Counts across all platforms; the result follows the order of the definitions.
        var owned = ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms);
        return
        [
            .. CharactersDataProvider
                .Definitions.Where(character => character.IsAlwaysAvailable || owned.GetItemsQuantity(character.ItemId) > 0)
                .Select(character => character.ItemId),
        ];
    }
}
