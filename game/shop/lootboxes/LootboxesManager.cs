using Mercavia.Services;

namespace Mercavia;

/// <summary>All chests, what the keys to them cost the player, and those of the title data's plan. The cinema's shelf doesn't follow that.</summary>
public sealed class LootboxesManager : ItemManagerBase<LootboxDefinition>
{
    enum Waiting
    {
        Chests,
    }

    StoreLootboxesSchedule? _lootboxesInCinemaSchedule;

    public LootboxesManager(IContext context, LootboxSet chests)
        : base(context, chests) => UserResources?.UserResourcesChanged += (_, _) => TellWaiting();

    public void SetLootboxesInCinemaSchedule(StoreLootboxesSchedule? schedule) => _lootboxesInCinemaSchedule = schedule;

    /// <summary>Chests that this version of the game doesn't have are left out.</summary>
    public void SetExternalSettings(IReadOnlyDictionary<string, LootboxSettings> settings)
    {
        foreach (var chest in Definitions)
            if (settings.TryGetValue(chest.ItemId, out var content))
                chest.SetExternalSettings(new LootboxExternalSettings(content, BackendStore));
        TellWaiting();
    }

    /// <summary>What the player has to pay for the keys that he lacks to open so many; null for nothing.</summary>
    public IPrice? GetKeyPrice(LootboxDefinition chest, int count)
    {
        int missing = count - CountKeys(chest);
        return missing > 0 ? chest.External?.OpenPrice?.AddMultiplier((uint)missing) : null;
    }

    /// <summary>How many keys to such a chest the player has already.</summary>
    int CountKeys(LootboxDefinition chest) => chest.External?.OpenKeyID is { } key ? PlayerInventoryService.GetItemsQuantity(key) : 0;

    /// <summary>How many the player could open now, one after another.</summary>
    int CountOpenable(LootboxDefinition chest)
    {
        int count = PlayerInventoryService.GetItemsQuantity(chest.ItemId);
        if (count == 0 || chest.External == null)
            return 0;
        return chest.External.OpenPrice is { Value: > 0 } price
            ? Math.Min(count, CountKeys(chest) + PlayerInventoryService.GetCurrencyValue(price.Id) / (int)price.Value)
            : count;
    }

    /// <summary>Leads whoever has just been given a chest to it, as soon as it's among his things. Without a chest nothing happens.</summary>
    public void OfferToOpen(IEnumerable<string> prizes)
    {
        if (prizes.Select(SkinIndicatorFactory.GetDefinition).OfType<LootboxDefinition>().FirstOrDefault() is not { } chest)
            return;
        int Count() => PlayerInventoryService.GetItemsQuantity(chest.ItemId);
        void Open() => LobbyUIManager.Show(new OwnedLootbox(chest));
        if (Count() > 0)
        {
            Open();
            return;
        }
        UIRoot.ShowSpinner(SpinnerFlag.TakeItem);
        // There may be several.
        new ValidateInventoryItemsCountCommand(Context, static () => 1, () => Math.Min(1, Count()))
            .OnSuccess(Open)
            .OnFailure(() => LobbyUIManager.SomethingWentWrong())
            .OnDone(() => UIRoot.HideSpinner(SpinnerFlag.TakeItem))
            .Execute();
    }

    void TellWaiting() => WaitingThings.Set(LogicAtomWindowLobby.WndInventory, Waiting.Chests, Definitions.Sum(CountOpenable));

    public IReadOnlyList<IProduct> GetActualCinemaLootboxes() =>
        [
            .. (_lootboxesInCinemaSchedule?.GetActualLootboxes(TimeProvider.GetTime()) ?? [])
                .Select(id => BackendStore.Products.FirstOrDefault(product => product.Id == id))
                .OfType<IProduct>(),
        ];

    /// <summary>Null when no others will come.</summary>
    public TimeSpan? GetTimeUntilNextLootboxes() => _lootboxesInCinemaSchedule?.GetTimeUntilNextLootboxes(TimeProvider.GetTime());
}
