/*
 * Names the backend functions of the prize wheels; the first type is the payload, the second the
 * answer. Those that give or trade something are marked IsOrder, while the two that only read are
 * not.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, RouletteDay[]> GetFullFortuneRouletteRewardsSchedule => new("getFullFortuneRouletteRewardsSchedule");
    public static CloudScript<string, RouletteData> GetRouletteData => new("getRouletteData");
    public static CloudScript<string, Reward[]> GetRouletteReward => new("getRouletteReward") { IsOrder = true };
    public static CloudScript<string, Reward[]> GetRouletteRewardsForAllSpins => new("getRouletteRewardsForAllSpins") { IsOrder = true };
    /// <summary>
    /// The trades are split by wheel and by the kind of payload. They answer with Nothing, so the
    /// new number of tickets has to be learned elsewhere.
    /// </summary>
    public static CloudScript<ExchangedItem[], Nothing> TradePlayfabItemsForFortuneRouletteTicket =>
        new("TradePlayfabItemsForFortuneRouletteTicket") { IsOrder = true };
    public static CloudScript<ExchangedItem[], Nothing> TradePlayfabItemsForTournamentRouletteTicket =>
        new("TradePlayfabItemsForTournamentRouletteTicket") { IsOrder = true };
    public static CloudScript<SteamItems, Nothing> TradeSteamItemsForFortuneRouletteTicket =>
        new("TradeSteamItemsForFortuneRouletteTicket") { IsOrder = true };
    public static CloudScript<SteamItems, Nothing> TradeSteamItemsForTournamentRouletteTicket =>
        new("TradeSteamItemsForTournamentRouletteTicket") { IsOrder = true };
}
