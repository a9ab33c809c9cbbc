namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetFullFortuneRouletteRewardsSchedule => new("getFullFortuneRouletteRewardsSchedule");
    public static CloudScript GetRouletteData => new("getRouletteData");
    public static CloudScript GetRouletteReward => new("getRouletteReward");
    public static CloudScript GetRouletteRewardsForAllSpins => new("getRouletteRewardsForAllSpins");
    public static CloudScript TradeLootboxForTickets => new("tradeLootboxForTickets");
    public static CloudScript TradePlayfabItemsForFortuneRouletteTicket => new("TradePlayfabItemsForFortuneRouletteTicket");
    public static CloudScript TradePlayfabItemsForTournamentRouletteTicket => new("TradePlayfabItemsForTournamentRouletteTicket");
    public static CloudScript TradeSteamItemsForFortuneRouletteTicket => new("TradeSteamItemsForFortuneRouletteTicket");
    public static CloudScript TradeSteamItemsForTournamentRouletteTicket => new("TradeSteamItemsForTournamentRouletteTicket");
}
