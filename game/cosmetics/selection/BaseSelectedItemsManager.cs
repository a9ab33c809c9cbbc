using Mercavia.Services;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>
/// Keeps the choice as a JSON array under one key of the player's data. Until there is one, the first items that he may use stand in the
/// slots.
/// </summary>
public abstract class BaseSelectedItemsManager<T> : Entity, ISelectedItemsProvider
    where T : class, IItemDefinition, IItemWithAvaliableProperty
{
    /// <summary>What temporary selections have replaced, by slot.</summary>
    readonly Dictionary<int, string> _savedSelections = [];

    string? _player;

    /// <param name="party">Key of the choice.</param>
    /// <param name="maxSize">Number of slots.</param>
    protected BaseSelectedItemsManager(IContext context, string party, int maxSize)
        : base(context)
    {
        (PartyKey, MaxItemsCount) = (party, maxSize);
        GameService.PlayerDataReceived += (_, data) => SetCurrentParty(data);
        GameService.ExecuteAfterEachLogin(ForgetOtherPlayer);
    }

    public event Action<int, string>? ItemSelected;

    public IReadOnlyList<string> Selection => [.. SelectedItems];

    protected string PartyKey { get; }

    protected int MaxItemsCount { get; }

    protected abstract ItemManagerActivator<T> ItemManagerActivator { get; }

    IEnumerable<string> ActivatedItems =>
        ItemManagerActivator.Definitions.Select(definition => definition.ItemId).Where(ItemManagerActivator.IsActivated);

    /// <summary>Shorter than the slots only while the player may use fewer items.</summary>
    List<string> SelectedItems
    {
        get
        {
            if (field.Count == 0)
                field.AddRange(ActivatedItems.Take(MaxItemsCount));
            return field;
        }
    } = [];

    public bool TrySelect(int partyIndex, string defId)
    {
        Log.Info($"ADD TO PARTY {partyIndex} {defId}");
        if (!Has(partyIndex))
            return false;
        SelectedItems[partyIndex] = defId;
        UpdateSelectedParty();
        ItemSelected?.Invoke(partyIndex, defId);
        return true;
    }

    public bool TryTemporarySelect(int partyIndex, string defId)
    {
        Log.Info($"Temporary select {partyIndex} {defId}");
        if (!Has(partyIndex))
            return false;
        _savedSelections[partyIndex] = SelectedItems[partyIndex];
        SelectedItems[partyIndex] = defId;
        ItemSelected?.Invoke(partyIndex, defId);
        return true;
    }

    public void CancelTemporarySelection()
    {
        Log.Info("Canceling temporary selection");
        var saved = _savedSelections.ToArray();
        _savedSelections.Clear();
        foreach (var (slot, id) in saved)
        {
            SelectedItems[slot] = id;
            ItemSelected?.Invoke(slot, id);
        }
        RequestUpdatedData();
    }

    public bool IsSelected(string? steamId) => steamId != null && SelectedItems.Contains(steamId);

    public void RequestUpdatedData() => GameService.RequestPlayerData(DataAccessLevel.Write, PartyKey);

    protected void UpdateSelectedParty() =>
        Orders.Set(new UpdateUserData(new Dictionary<string, string?> { [PartyKey] = JsonConvert.SerializeObject(SelectedItems) }));

    protected void SetCurrentParty(IReadOnlyDictionary<string, string> data)
    {
        if (!data.TryGetValue(PartyKey, out string? json) || string.IsNullOrWhiteSpace(json))
            return;
        try
        {
            if (JToken.Parse(json) is JArray party)
                TrySetParty([.. party.Select(id => id.ToString())]);
        }
        catch (JsonException e)
        {
            Log.Error($"The choice under {PartyKey} can't be read: {e.Message}");
        }
    }

    /// <summary>Takes a stored choice. Whatever the player may no longer use is replaced by the first free item that he may.</summary>
    bool TrySetParty(List<string> party)
    {
        if (party.Count != MaxItemsCount)
            return false;
        for (int slot = 0; slot < party.Count; slot++)
            if (!ItemManagerActivator.IsActivated(party[slot]))
            {
                if (ActivatedItems.FirstOrDefault(id => !party.Contains(id)) is not { } other)
                    return false;
                party[slot] = other;
            }
        // Read only once: an empty list fills itself.
        var items = SelectedItems;
        items.Clear();
        items.AddRange(party);
        for (int slot = 0; slot < party.Count; slot++)
            ItemSelected?.Invoke(slot, party[slot]);
        return true;
    }

    /// <summary>Another account begins with choices of its own.</summary>
    void ForgetOtherPlayer()
    {
        bool isOther = _player != null && _player != UserInfo.MasterId;
        _player = UserInfo.MasterId;
        if (!isOther)
            return;
        SelectedItems.Clear();
        _savedSelections.Clear();
        foreach (var (slot, id) in Selection.Index())
            ItemSelected?.Invoke(slot, id);
    }

    bool Has(int slot) => slot >= 0 && slot < SelectedItems.Count;
}
