/*
 * Reports boosters in two ways. GadgetPurchase is for a match: it picks an event name by booster
 * and adds the settings of the match. GadgetPurchased always uses one event name and carries only
 * an id and a price. AnalyticsWatch calls both for a booster bought in a match, and only the
 * second for one from the store.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Boosters that players buy.</summary>
public interface IGadgetAnalyticsModule
{
    /// <summary>One was bought during a match.</summary>
    void GadgetPurchase(GadgetID id, int price, GameModeSettings match);

    /// <summary>Some were bought, in a match or in the store.</summary>
    void GadgetPurchased(string id, int price);
}

public sealed class GadgetAnalyticsModule(IAnalyticsModule sender, Log log) : IGadgetAnalyticsModule
{
    /// <summary>
    /// The names can't be made from the members: OddEven is sent as EvenOdd, Chance as ReplaceCard
    /// and ThrowAgain as Reroll. A booster that is missing here is logged and sends no match event.
    /// </summary>
    static readonly Dictionary<GadgetID, string> EventIds = new()
    {
        [GadgetID.OddEven] = "ScreenLevel:Booster:EvenOdd:Buy",
        [GadgetID.Double] = "ScreenLevel:Booster:Double:Buy",
        [GadgetID.Chance] = "ScreenLevel:Booster:ReplaceCard:Buy",
        [GadgetID.ThrowAgain] = "ScreenLevel:Booster:Reroll:Buy",
    };

    public void GadgetPurchase(GadgetID id, int price, GameModeSettings match)
    {
        if (EventIds.TryGetValue(id, out string? name))
            sender.SendEvent(new GadgetPurchasedEvent(name, price, match));
        else
            log.Error("Unsupported booster id : " + id);
    }

    public void GadgetPurchased(string id, int price) => sender.SendEvent(new ShopGadgetPurchasedEvent(id, price));
}

public sealed record GadgetPurchasedEvent(string EventId, int Price, GameModeSettings Match) : IAnalyticsEventData
{
    /// <summary>
    /// The members of Mode and Table are sent as lower-case text, so renaming one changes the data.
    /// </summary>
    enum Mode
    {
        Single,
        Team,
    }

    enum Table
    {
        Solo,
        Friends,
        Private,
    }

    /// <summary>
    /// The lack of a bet is checked first, so such a match is "private" even if ModeWithFriend is
    /// set. With a bet it is "friends" or "solo"; two against two with a bet and without friends
    /// gives Mode "team" and Table "solo".
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object>
        {
            ["Amount"] = Price,
            ["BetValue"] = Match.BetValue,
            ["Time"] = Name(Match.TimeMode),
            ["Mode"] = Name(Match.ModeTwoWithTwo ? Mode.Team : Mode.Single),
            ["Table"] = Name(
                !Match.ModeWithBet ? Table.Private
                : Match.ModeWithFriend ? Table.Friends
                : Table.Solo
            ),
        };

    public string GetEventName() => EventId;

    static string Name(Enum member) => member.ToString().ToLowerInvariant();
}

/// <summary>
/// Pack is a product's id from the store, or the name of the GadgetID member when the booster was
/// bought in a match.
/// </summary>
public sealed record ShopGadgetPurchasedEvent(string Pack, int Price) : IAnalyticsEventData
{
    const string EventId = "ScreenShop:Gadgets:Buy";

    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["PackId"] = Pack, ["Amount"] = Price };

    public string GetEventName() => EventId;
}
