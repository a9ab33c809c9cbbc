using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializePlayerPropertyProvider()
    {
        Context.AddSingle<IPlayerPropertyProvider>(() => new PlayerPropertyProvider(Context));
        Context.AddSingle<IRoomPlayerInfoProvider>(() => new RoomPlayerInfoProvider(Context));
    }

    partial void InitializeGameplayMessaging() =>
        Context.AddSingle<GameplayMessaging>(() => new GameplayMessaging(Context.Get<RoomClient>()!, Log));
}
