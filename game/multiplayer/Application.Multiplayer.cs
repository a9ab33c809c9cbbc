using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeGameplayMessaging() =>
        Context.AddSingle<GameplayMessaging>(() => new GameplayMessaging(Context.Get<RoomClient>()!, Log));
}
