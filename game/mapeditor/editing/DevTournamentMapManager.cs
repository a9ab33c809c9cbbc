namespace Mercavia;

/// <summary>Remembers on which board for tournaments a developer works, for as long as the program runs.</summary>
public sealed class DevTournamentMapManager(IContext context) : Entity(context)
{
    string? _selectedMapId;

    /// <summary>Its id; the first one's until he has chosen. Null where there is none.</summary>
    public string? CurrentMap => Find(_selectedMapId) ?? new DevTournamentMapCollection(Context).Definitions.FirstOrDefault()?.ItemId;

    public void SelectMap(string itemId)
    {
        if (Find(itemId) == null)
            Log.Error($"Can't select map \"{itemId}\", it isn't tournament map");
        else
            _selectedMapId = itemId;
    }

    string? Find(string? itemId) => new DevTournamentMapCollection(Context).Definitions.FirstOrDefault(map => map.ItemId == itemId)?.ItemId;
}
