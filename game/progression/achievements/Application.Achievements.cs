/*
 * Registers the achievement services in the context and gives entities access to them.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeAchievementManager()
    {
        Context.AddSingle<IAchievementsServiceProvider>(() => new SteamAchievementsServiceProvider());
        Context.AddSingle<IAchievementManager>(() => new AchievementManager(Context));
        // The manager's constructor hooks its loading onto logins, so it has to exist before the
        // first one.
        NeedBeforeLogin(() => AchievementManager);
    }
}

public partial class Entity
{
    public virtual IAchievementManager AchievementManager => Context.Get<IAchievementManager>()!;

    public virtual IAchievementsServiceProvider PlatformAchievements => Context.Get<IAchievementsServiceProvider>()!;
}
