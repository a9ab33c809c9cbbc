namespace Mercavia.Services;

/// <summary>Seasons of the investor pass. None is running.</summary>
static class InvestorPassFunctions
{
    /// <summary>The running season, or an empty reply.</summary>
    [CloudFunction("getCurrentBattlePassEvent")]
    static void GetSeason(BackendCall call) { }

    /// <summary>Whether rewards of an ended season went into the player's mail.</summary>
    [CloudFunction("sendUnclaimedBattlePassRewards")]
    static bool SendUnclaimedRewards(BackendCall call) => false;
}
