namespace Mercavia.Services;

/// <summary>The exchange office: chests for tournament tickets, and once in a while tickets for gold.</summary>
static class ExchangeFunctions
{
    const string Office = "TicketExchange";

    /// <summary>Kinds of things that somebody gives at once.</summary>
    const int MostKinds = 100;

    [CloudFunction("tradePlayfabLootboxForTickets")]
    static void Trade(BackendCall call, ExchangedItem[] chests)
    {
        if (FindEnds(call).ContainsKey(TicketExchange.Chests))
            throw new FunctionException("The office is closed for a while");
        var rules = Content.Get<TicketExchange>(Office);
        if (Take(call, chests, LootboxFunctions.All.ContainsKey) != rules.ExchangePrice)
            throw new FunctionException($"A ticket costs {rules.ExchangePrice} chests");
        call.Grant(new Dictionary<string, int> { [Currencies.TournamentTickets] = rules.TournamentTickets }, "exchanged");
        call.Data.WriteState(call.PlayerId, Office, new Wait(call.Now + LengthOf(call, rules)));
    }

    /// <summary>Until when what can't be had there, by product; <see cref="TicketExchange.Chests"/> stands for the chests.</summary>
    [CloudFunction("getTournamentOfferCooldown")]
    static Dictionary<string, DateTime> FindEnds(BackendCall call)
    {
        var ends = StoreFunctions.FindEnds(call).Where(wait => wait.Key.Contains("exchange_wnd_")).ToDictionary();
        if (FindEnd(call) is var end && end != default)
            ends[TicketExchange.Chests] = end;
        return ends;
    }

    /// <summary>When the caller can exchange chests again; the first of all times when he can now.</summary>
    public static DateTime FindEnd(BackendCall call) =>
        call.Data.ReadState<Wait>(call.PlayerId, Office) is { End: var end }
        && call.IsAhead(end, LengthOf(call, Content.Get<TicketExchange>(Office)))
            ? end
            : default;

    static TimeSpan LengthOf(BackendCall call, TicketExchange rules) => call.Calendar.Day * rules.CooldownHours / 24;

    /// <summary>Tickets among prizes are in the purse already, so there is nothing left to do.</summary>
    [CloudFunction("ExchangeTicketForCurrency")]
    static void ExchangeTickets(BackendCall call) { }

    /// <summary>Takes things that the caller gives for others.</summary>
    /// <param name="isWanted">Tells by its id what may be given.</param>
    /// <returns>How many they were.</returns>
    public static long Take(BackendCall call, ExchangedItem[] items, Predicate<string> isWanted)
    {
        if (items.Length > MostKinds)
            throw new FunctionException("Nobody wants so much at once");
        foreach (var (id, count) in items.OrderBy(item => item.ItemId, StringComparer.Ordinal))
        {
            if (count <= 0 || !isWanted(id))
                throw new FunctionException("Nobody wants that");
            call.Inventory.Take(call.PlayerId, id, count, "exchanged");
        }
        return items.Sum(item => (long)item.Count);
    }

    sealed record Wait(DateTime End);
}

/// <summary>Something that a player gives for something else.</summary>
[JsonCamelCase]
public sealed record ExchangedItem(string ItemId, int Count);

/// <param name="ExchangePrice">Chests.</param>
/// <param name="TournamentTickets">What he gets for them.</param>
/// <param name="CooldownHours">Between two exchanges.</param>
public sealed record TicketExchange(int ExchangePrice, int TournamentTickets, int CooldownHours)
{
    /// <summary>Among the products that have to be waited for.</summary>
    public const string Chests = "chests";
}
