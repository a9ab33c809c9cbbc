namespace Mercavia.Services;

/// <summary>The wheels of prizes. The server draws; what a client shows meanwhile changes nothing.</summary>
static class RouletteFunctions
{
    const int DaysAhead = 7;

    [CloudFunction("getRouletteData")]
    static RouletteData GetData(BackendCall call, string wheel) => new RouletteVisit(call, wheel).Data;

    /// <summary>Today and the days that follow.</summary>
    [CloudFunction("getFullFortuneRouletteRewardsSchedule")]
    static RouletteDay[] GetSchedule(BackendCall call, string wheel) =>
        [
            .. Enumerable
                .Range(call.Today(), DaysAhead)
                .Select(day => new RouletteDay(
                    call.Calendar.StartOf(Period.Day, day),
                    call.Calendar.StartOf(Period.Day, day + 1),
                    RouletteVisit.Find(call, wheel, day).Content
                )),
        ];

    [CloudFunction("getRouletteReward")]
    static Reward[] Spin(BackendCall call, string wheel) => new RouletteVisit(call, wheel).Spin(1);

    /// <summary>As often as he has tickets for today.</summary>
    [CloudFunction("getRouletteRewardsForAllSpins")]
    static Reward[] SpinAll(BackendCall call, string wheel)
    {
        var visit = new RouletteVisit(call, wheel);
        return visit.Spin(Math.Min(visit.Data.TicketAmount, visit.Data.SpinsLeft));
    }

    [CloudFunction("TradePlayfabItemsForFortuneRouletteTicket")]
    static void TradeChests(BackendCall call, ExchangedItem[] chests) =>
        new RouletteVisit(call, "Fortune").Trade(chests, LootboxFunctions.All.ContainsKey);

    /// <summary>Takes pieces that lie in the inventory, and none that the player has made his own.</summary>
    [CloudFunction("TradePlayfabItemsForTournamentRouletteTicket")]
    static void TradePieces(BackendCall call, ExchangedItem[] pieces) =>
        new RouletteVisit(call, "Tournament").Trade(pieces, id => Catalogue.Find(id) is { Rarity: > 0, Uses: null });
}
