/*
 * Registers the daily task manager as a single instance in the context, requires it before login,
 * and lets entities reach it.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeDailyTaskManager()
    {
        Context.AddSingle<IDailyTaskManager>(() => new DailyTaskManager(Context));
        NeedBeforeLogin(() => DailyTaskManager);
    }
}

public partial class Entity
{
    public virtual IDailyTaskManager DailyTaskManager => Context.Get<IDailyTaskManager>()!;
}
