using Mercavia.Backend;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeTimeProvider()
    {
        var clock = new ServerClock(World);
        Context.Add<ITimeProvider>(() => clock);
        Context.Add<TimeProvider>(() => clock);
    }

    partial void InitializeGameService()
    {
        Context.AddSingle<IGameService>(() => new GameService(Context));
        Context.AddSingle(() => new Orders(Context));
    }

    partial void InitializeBackendExceptionHandler() => Context.AddSingle<IExceptionHandler>(() => new ExceptionHandler(World.Log));

    partial void InitializePlayerProfileService()
    {
        Context.AddSingle<IPlayerProfileService>(() => new PlayerProfileService(Context));
        Context.AddSingle<IPlayerSegmentsService>(() => new PlayerSegmentsService(Context));
        NeedBeforeLogin(() => PlayerSegmentsService);
    }

    partial void InitializeUserInfo() => Context.AddSingle<IUserInfo>(() => new UserInfo(Context));

    partial void InitializeItemDataProvider() =>
        Context.AddSingle<IItemsDataProvider>(() => new ActivatedSkinItemsDataProvider(Context), "ActivatedSkinItemsProvider");
}
