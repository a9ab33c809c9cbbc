/*
 * Registers the daily bonus manager in the context and gives entities a property that fetches it.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeDailyBonusManager() => Context.AddSingle<IDailyBonusManager>(() => new DailyBonusManager(Context));
}

public partial class Entity
{
    public virtual IDailyBonusManager DailyBonusManager => Context.Get<IDailyBonusManager>()!;
}
