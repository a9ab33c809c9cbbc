namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeDailyBonusManager() => Context.AddSingle(() => new DailyBonusManager(Context));
}

public partial class Entity
{
    public virtual DailyBonusManager DailyBonusManager => Context.Get<DailyBonusManager>()!;
}
