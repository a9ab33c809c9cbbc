/*
 * Fills the hooks that register the clocks, the game service with its orders, the exception
 * handler and the player's profile, segments, info and activated skins in Context. Each
 * registration hands over a factory. FollowPace looks up the clock that InitializeTimeProvider
 * registered, so it has to run after it.
 */
using Mercavia.Backend;
using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeTimeProvider()
    {
        var clock = new ServerClock(World);
        Context.Add<ITimeProvider>(() => clock);
        Context.Add<TimeProvider>(() => clock);
    }

    partial void FollowPace(IReadOnlyDefs defs)
    {
        World.Clock.Scale = defs.Pace;
        if (defs.Pace == 1 || Context.Get<ITimeProvider>() is not ServerClock clock)
            return;
        // The fast time wraps the server clock and goes in under TimeProvider only; whoever asks
        // for ITimeProvider still gets the ServerClock, at its own pace.
        var fast = new FastTime(clock, defs.Pace, defs.PacedSince);
        Context.Add<TimeProvider>(() => fast);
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
