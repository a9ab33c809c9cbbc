namespace Mercavia;

/// <inheritdoc cref="IBalanceHistoryProvider"/>
public sealed class BalanceHistoryProvider(IContext context) : Entity(context), IBalanceHistoryProvider
{
    public IReadOnlyList<ICurrencyBalanceHistoryEntry> ChipsHistory { get; private set; } = [];

    public IReadOnlyList<ICurrencyBalanceHistoryEntry> GoldHistory { get; private set; } = [];

    public IReadOnlyList<IItemBalanceHistoryEntry> ItemsHistory { get; private set; } = [];

    /// <summary>Everything that can stand in the history.</summary>
    IEnumerable<IDefinitionsCollection<IItemDefinition>> Definitions =>
        [CharacterSet, DiceSet, MoneySkinsSet, BuildingsSkinsSet, Smiles3DSet, BackgroundSet, BoosterSet, ItemsSet];

    public void RequestData(Action callback) =>
        new RequestManyUserDataCommand(Context)
            .OnKey<CurrencyBalanceHistoryEntry[]>("ChipsHistory[0]", entries =>
            {
                if (entries == null)
                    Log.Warning("#balance chips history is not defined");
                else
                    ChipsHistory = [.. entries.OrderByDescending(entry => entry.Date)];
            })
            .OnKey<Dictionary<string, List<CurrencyBalanceHistoryEntry>>>("GoldHistory[1]", platforms =>
            {
                if (platforms == null)
                    Log.Warning("#balance gold history is not defined");
                else if (platforms.TryGetValue($"{GameService.GetSocialType()}".ToLowerInvariant(), out var entries))
                    GoldHistory = [.. entries.OrderByDescending(entry => entry.Date)];
            })
            .OnKey<ItemBalanceHistoryEntry[]>("ItemsHistory[0]", entries =>
            {
                if (entries == null)
                    Log.Warning("#balance items history is not defined");
                else
                    ItemsHistory = [.. entries.Where(Define).OrderByDescending(entry => entry.Date)];
            })
            .OnSuccess(_ => callback())
            .Execute();

    /// <summary>False for an item that this version doesn't know.</summary>
    bool Define(ItemBalanceHistoryEntry entry)
    {
        var definition = Definitions.Select(collection => collection.GetDefinition(entry.ItemId)).FirstOrDefault(found => found != null);
        if (definition != null)
            entry.ItemDefinition = definition;
        return definition != null;
    }

    sealed class CurrencyBalanceHistoryEntry : ICurrencyBalanceHistoryEntry
    {
        public DateTime Date { get; set; }

        public int Balance { get; set; }

        public int Change { get; set; }
    }

    sealed class ItemBalanceHistoryEntry : IItemBalanceHistoryEntry
    {
        public DateTime Date { get; set; }

        public string ItemId { get; set; } = "";

        public bool IsReceived { get; set; }

        [Newtonsoft.Json.JsonIgnore]
        public IItemDefinition ItemDefinition { get; set; } = null!;
    }
}
