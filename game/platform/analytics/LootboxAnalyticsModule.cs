/*
 * Reports chests when they are obtained, opened or spent. The module turns each call into a record
 * and sends it, except that Obtained first sorts out prizes that aren't chests. Origins and
 * reasons are enum members that the records write out as lower-case text.
 */
namespace Mercavia;

/// <summary>Where a chest came from.</summary>
public enum LootboxOrigin
{
    /// <summary>
    /// DailyTasks is sent as "dailytasks". The text comes from the member's name and not from its
    /// number, so renaming a member changes the data.
    /// </summary>
    DailyTasks = 0,
    Tournament = 1,
    FortuneRoulette = 2,
}

/// <summary>What chests were given away for.</summary>
public enum LootboxSpendReason
{
    Ticket = 0,
}

/// <summary>Chests, from where they come to where they go.</summary>
public interface ILootboxAnalyticsModule
{
    void Spend(LootboxSpendReason reason);

    /// <summary>One was opened.</summary>
    /// <param name="id">Its <see cref="LootboxDefinition.AnalyticsAlias"/>.</param>
    /// <param name="price">In gold.</param>
    void Opened(string id, int price);

    /// <param name="lootbox">Null for any other prize, of which nothing is told.</param>
    void Obtained(LootboxDefinition? lootbox, LootboxOrigin origin);
}

public sealed class LootboxAnalyticsModule(IAnalyticsModule sender) : ILootboxAnalyticsModule
{
    public void Spend(LootboxSpendReason reason) => sender.SendEvent(new LootboxSpendEvent(reason));

    public void Opened(string id, int price) => sender.SendEvent(new LootboxOpenedEventData(id, price));

    /// <summary>
    /// The null check stands here so that callers can hand over every prize they come across, as
    /// AnalyticsWatch does with the result of its cast.
    /// </summary>
    public void Obtained(LootboxDefinition? lootbox, LootboxOrigin origin)
    {
        if (lootbox != null)
            sender.SendEvent(new LootboxObtainedEvent(lootbox.AnalyticsAlias, origin));
    }
}

public sealed record LootboxObtainedEvent(string Lootbox, LootboxOrigin Origin) : IAnalyticsEventData
{
    const string EventId = "WindowLootbox:Lootbox:Get";

    /// <summary>
    /// The key EventName holds the origin of the chest; the name of the event itself comes from
    /// GetEventName.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["LootboxId"] = Lootbox, ["EventName"] = $"{Origin}".ToLowerInvariant() };

    public string GetEventName() => EventId;
}

public sealed record LootboxOpenedEventData(string Lootbox, int Price) : IAnalyticsEventData
{
    const string EventId = "WindowLootbox:Lootbox:Open";

    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["LootboxId"] = Lootbox, ["GoldSpend"] = Price };

    public string GetEventName() => EventId;
}

public sealed record LootboxSpendEvent(LootboxSpendReason Reason) : IAnalyticsEventData
{
    const string EventId = "WindowLootbox:Lootbox:Spend";

    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["For"] = $"{Reason}".ToLowerInvariant() };

    public string GetEventName() => EventId;
}
