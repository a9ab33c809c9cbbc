/*
 * Registers core services in Context, one per method, each under its interface and with a factory
 * that builds it. Entity reads them back by the same interface and, for the notifiers, the same
 * name. Services that are components go through Lasting, which puts each on a persistent scene
 * object.
 */
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeLoadingNotifier() => Context.AddSingle<INotifier<LocaleKey>>(() => new Notifier<LocaleKey>(), "LoadingNotifier");

    /// <summary>
    /// This and StartMatchNotifier share the type INotifier&lt;bool&gt;, so only the name keeps
    /// them apart. It must match the string that Entity passes to Context.Get.
    /// </summary>
    partial void InitializeLobbyBlockedNotifier() => Context.AddSingle<INotifier<bool>>(() => new Notifier<bool>(), "LobbyBlockedNotifier");

    partial void InitializeStartMatchNotifier() => Context.AddSingle<INotifier<bool>>(() => new Notifier<bool>(), "StartMatchNotifier");

    partial void InitializeCoroutineManager() => Context.AddSingle<ICoroutineManager>(() => Lasting<CoroutineManager>("CoroutineManager"));

    // The season stays what it is until the next start.
    partial void InitializeCalendar() => Context.AddSingle<ICalendar>(() => new Calendar(World.Time.GetUtcNow().UtcDateTime));

    partial void InitializeGameLoop() =>
        Context.AddSingle<IGameLoop>(() =>
        {
            // The loop gets its source of server time before the factory hands it out, so no
            // caller receives it without one.
            var loop = Lasting<GameLoop>("GameLoop");
            loop.SetServerTimeProvider(GameService.GetServerTime);
            return loop;
        });

    partial void InitializeResourceManager() => Context.AddSingle<IResourceManager>(() => new ResourceManager(World));

    partial void InitializeProgress() => Context.AddSingle<IProgress>(() => new Progress());

    partial void InitializeTimerManager() =>
        Context.AddSingle<ITimerManager<TypeOfTimer, string>>(() => new TimerManager<TypeOfTimer, string>(Context));

    partial void InitializeRandomizer() => Context.AddSingle<IRandomizer>(() => new Randomizer());

    /// <summary>A component on an object of its own that stays when scenes change.</summary>
    T Lasting<T>(string name)
        where T : Component, new() => new SceneObject(World, name) { Persistent = true }.Add<T>();
}
