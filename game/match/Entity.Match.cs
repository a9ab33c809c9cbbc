namespace Mercavia;

public partial class Entity
{
    public virtual StartupManager StartupManager => Context.Get<StartupManager>()!;
}
