/*
 * Describes the server calls for achievements with their input and result types; every read of a
 * property makes a new CloudScript.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<AchievementList> GetAchievements => new("getAchievements");
    public static CloudScript<Dictionary<AchievementGroup, int>, Nothing> AdvanceAchievements => new("advanceAchievements");
    public static CloudScript<string, Nothing> ShowAchievement => new("showAchievement");
}
