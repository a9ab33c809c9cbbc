namespace Mercavia;

public partial class Entity
{
    public virtual IPlayerPropertyProvider PlayerPropertyProvider => Context.Get<IPlayerPropertyProvider>()!;

    public virtual IRoomPlayerInfoProvider RoomPlayerInfoProvider => Context.Get<IRoomPlayerInfoProvider>()!;

    public virtual GameplayMessaging GameplayMessaging => Context.Get<GameplayMessaging>()!;
}
