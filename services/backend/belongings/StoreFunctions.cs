using System.Globalization;

namespace Mercavia.Services;

/// <summary>
/// When a player can buy again what isn't always for sale. Each purchase asks here: a client's word can only make its own player wait
/// longer.
/// </summary>
static class StoreFunctions
{
    const string Cooldowns = "StoreCooldowns",
        LastOffer = "BoostersForChipsOfferCooldown";

    const double LongestWait = 31 * 24 * 60; // minutes

    /// <summary>Boosters for chips. Each day has one of them, in this order.</summary>
    static readonly string[] Offers = [.. Catalogue.Items.Select(item => item.ItemId).Where(id => id.Contains("booster_for_chips"))];

    [CloudFunction("GetStoreCooldowns")]
    static Dictionary<string, DateTime> GetCooldowns(BackendCall call, StoreName _) => FindEnds(call);

    [CloudFunction("SetStoreItemCooldown")]
    static void SetCooldown(BackendCall call, StoreItemCooldown wish)
    {
        if (
            Catalogue.Find(wish.Item) == null
            || !double.TryParse(wish.Cooldown, CultureInfo.InvariantCulture, out double minutes)
            || minutes is not (> 0 and <= LongestWait)
        )
            throw new FunctionException("Nobody waits so long for this");
        Close(call, wish.Item, call.Now.AddMinutes(minutes));
    }

    /// <summary>Lets the caller wait for an item, unless he has to wait longer already. Nobody waits longer than one may have to.</summary>
    static void Close(BackendCall call, string item, DateTime end)
    {
        var ends = ReadWishes(call);
        var latest = call.Now + LongestFor(call, item);
        end = end < latest ? end : latest;
        if (ends.GetValueOrDefault(item) >= end)
            return;
        ends[item] = end;
        call.Data.WriteState(call.PlayerId, Cooldowns, ends);
    }

    /// <summary>Ends the day's offer for the player. Buying it does so, too.</summary>
    [CloudFunction("UseOffer")]
    static void UseOffer(BackendCall call)
    {
        if (!IsOfferUsed(call))
            call.Data.Write(call.PlayerId, UserDataStore.ReadOnly, LastOffer, call.Now.ToString("O", CultureInfo.InvariantCulture));
    }

    /// <summary>Lets a player buy an item now, and the day's offer not again.</summary>
    /// <exception cref="BackendException">He has to wait for it, or it's for others.</exception>
    public static void Reserve(BackendCall call, string item)
    {
        if (FindEnds(call).ContainsKey(item))
            throw new BackendException(BackendErrorCode.InvalidRequest, "The item isn't for sale yet.");
        GoldPacks.Reserve(call, item);
        PersonalOffers.Reserve(call, item);
        if (CinemaShelf.IsChest(item))
        {
            CinemaShelf.Demand(call, item);
            Close(call, item, call.Calendar.StartOf(Period.Day, call.Today() + 1));
        }
        if (Offers.Contains(item))
            UseOffer(call);
        if (CooldownOf(item) is { } minutes)
            SetCooldown(call, new StoreItemCooldown("", item, minutes));
    }

    /// <summary>What is sold to each player only once in so many minutes says so beside its texts.</summary>
    static string? CooldownOf(string item) =>
        Catalogue.Find(item)?.CustomData is { Length: > 0 } data
            ? BackendJson.Read<Dictionary<string, string>>(data).GetValueOrDefault("CooldownInMinutes")
            : null;

    /// <summary>Nobody has to wait longer for an item, unless he has asked for that.</summary>
    static TimeSpan LongestFor(BackendCall call, string item) =>
        CinemaShelf.IsChest(item) ? call.Calendar.Day
        : CooldownOf(item) is { } minutes ? TimeSpan.FromMinutes(double.Parse(minutes, CultureInfo.InvariantCulture))
        : TimeSpan.FromMinutes(LongestWait);

    /// <summary>Until when which products can't be bought. All others can.</summary>
    public static Dictionary<string, DateTime> FindEnds(BackendCall call)
    {
        var ends = ReadWishes(call);
        int day = call.Today();
        for (int wait = IsOfferUsed(call) ? Offers.Length : Offers.Length - 1; wait > 0; wait--)
            ends[Offers[(day + wait) % Offers.Length]] = call.Calendar.StartOf(Period.Day, day + wait);
        return ends;
    }

    static bool IsOfferUsed(BackendCall call) =>
        call.Data.Read(call.PlayerId, UserDataStore.ReadOnly, [LastOffer], publicOnly: false).TryGetValue(LastOffer, out var last)
        && !call.IsNew(Period.Day, DateTime.Parse(last, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind));

    static Dictionary<string, DateTime> ReadWishes(BackendCall call) =>
        call.Data.ReadState<Dictionary<string, DateTime>>(call.PlayerId, Cooldowns)
            ?.Where(wait => call.IsAhead(wait.Value, LongestFor(call, wait.Key)))
            .ToDictionary()
        ?? [];
}

[JsonCamelCase]
public sealed record StoreName(string Store);

/// <param name="Cooldown">Minutes.</param>
[JsonCamelCase]
public sealed record StoreItemCooldown(string Store, string Item, string Cooldown);
