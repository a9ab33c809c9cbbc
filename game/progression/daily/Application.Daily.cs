/*
 * Registers the daily rewards manager and names it as needed before login, because its constructor
 * hooks itself to logins; entities reach it by property.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeDailyRewardsManager()
    {
        Context.AddSingle<IDailyRewardsManager>(() => new DailyRewardsManager(Context));
        NeedBeforeLogin(() => DailyRewardsManager);
    }

    partial void SetDailyPassLength(int days) => DailyRewardsManager.SetDailyPassLength(days);
}

public partial class Entity
{
    public virtual IDailyRewardsManager DailyRewardsManager => Context.Get<IDailyRewardsManager>()!;
}
