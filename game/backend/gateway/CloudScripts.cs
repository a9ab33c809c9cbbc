namespace Mercavia;

/// <summary>
/// Every cloud function of the backend by name. Each read gives a fresh call. Features keep theirs in a file beside them; here are those that
/// no feature calls.
/// </summary>
public static partial class CloudScripts
{
    public static CloudScript AcquireTournamentOffer => new("acquireTournamentOffer");
    public static CloudScript ActivatePlaystationPlusOffer => new("activatePlaystationPlusOffer");
    public static CloudScript DeleteTournamentMapData => new("deleteTournamentMapData");
    public static CloudScript GenerateNewTasks => new("generateNewTasks");
    public static CloudScript GenerateUserLinkKey => new("generateUserLinkKey");
    public static CloudScript GetRouletteSchedule => new("getRouletteSchedule");
    public static CloudScript InitTasksManager => new("initTasksManager");
    public static CloudScript Logout => new("logout");
    public static CloudScript MarkDailyRewardReceived => new("markDailyRewardReceived");
    public static CloudScript ResetUnviewedRewards => new("resetUnviewedRewards");
    public static CloudScript ReturnLootboxPrice => new("ReturnLootboxPrice");
    public static CloudScript ReturnLootboxToPlayerInventory => new("ReturnLootboxToPlayerInventory");
    public static CloudScript SendResourceGetEventFromClient => new("SendResourceGetEventFromClient");
    public static CloudScript UpdateMonthlyGamesPlayed => new("UpdateMonthlyGamesPlayed");
    public static CloudScript UpdateUserProfile => new("updateUserProfile");
    public static CloudScript UploadTournamentMapData => new("uploadTournamentMapData");
}
