/*
 * Sends named events straight to the analytics service, with at most one parameter, put under a
 * key that the event's name decides. SendAnalytics looks up the key, gives it up when the caller
 * passed no value, and asks the context for the service afresh on each call. Without a service
 * nothing is sent.
 */
namespace Mercavia;

/// <summary>Events from before there were modules. They go to the service, whatever <see cref="Config.Analytics"/> says.</summary>
public interface IAnalyticsLegacy
{
    /// <param name="parameters">Some events tell their first one, a text or a whole number.</param>
    void SendAnalytics(string eventName, params object[] parameters);
}

/// <inheritdoc cref="IAnalyticsLegacy"/>
public sealed class AnalyticsLegacy(IContext context) : Entity(context), IAnalyticsLegacy
{
    public const string ScreenAchievementsShow = "ScreenAchievements:Show",
        ScreenLeaderboardShow = "ScreenLeaderboard:Show",
        ScreenMainMenuShow = "ScreenMainMenu:Show",
        ScreenProfileShow = "ScreenProfile:Show",
        ScreenShopShow = "ScreenShop:Show",
        ScreenShopChipsShow = "ScreenShopChips:Show",
        ScreenShopChipsItemPress = "ScreenShopChips:Item:Press",
        ScreenShopGoldItemPress = "ScreenShopGold:Item:Press",
        ScreenTablePrivateInviteSend = "ScreenTable:Private:Invite:Send",
        WindowDailyBonusChipsGet = "WindowDailyBonus:Chips:Get",
        WindowDailyTasksShow = "WindowDailyTasks:Show";

    public void SendAnalytics(string eventName, params object[] parameters)
    {
        // A daily bonus of 500 chips becomes { Amount: 500 }. Names other than these three have no
        // key, so parameters that come with them are dropped.
        string? key = eventName switch
        {
            ScreenShopChipsItemPress or ScreenShopGoldItemPress => "ItemId",
            WindowDailyBonusChipsGet => "Amount",
            _ => null,
        };
        // The event still goes out, only bare: without a key, parameters[0] below isn't read from
        // an empty array.
        if (key != null && parameters.Length == 0)
        {
            Log.Error("Wrong number of parameters!");
            key = null;
        }
        Context
            .Get<IAnalyticsService>()
            ?.SendCustomEvent(eventName, key == null ? null : new Dictionary<string, object> { [key] = parameters[0] });
    }
}
