namespace Mercavia;

public partial class Entity
{
    public virtual GameplayMessaging GameplayMessaging => Context.Get<GameplayMessaging>()!;
}
