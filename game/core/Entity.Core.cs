namespace Mercavia;

public partial class Entity
{
    public virtual ICoroutineManager CoroutineManager => Context.Get<ICoroutineManager>()!;

    public virtual IGameLoop GameLoop => Context.Get<IGameLoop>()!;

    public virtual IResourceManager ResourceManager => Context.Get<IResourceManager>()!;

    public virtual ICalendar Calendar => Context.Get<ICalendar>()!;

    public virtual IProgress Progress => Context.Get<IProgress>()!;

    public virtual ITimerManager<TypeOfTimer, string> TimerManager => Context.Get<ITimerManager<TypeOfTimer, string>>()!;

    /// <summary>Chance that clients can share: a match makes its own, seeded ones.</summary>
    public virtual IRandomizer Randomizer => Context.Get<IRandomizer>()!;

    /// <summary>A lobby's play state: true while it is starting a match.</summary>
    public virtual INotifier<bool> StartMatchNotifier => Context.Get<INotifier<bool>>("StartMatchNotifier")!;

    /// <summary>A lobby locks its controls for a while, or unlocks them.</summary>
    public virtual INotifier<bool> LobbyBlockedNotifier => Context.Get<INotifier<bool>>("LobbyBlockedNotifier")!;

    /// <summary>The text of the current loading step.</summary>
    public virtual INotifier<LocaleKey> LoadingNotifier => Context.Get<INotifier<LocaleKey>>("LoadingNotifier")!;

    public virtual INotifier<GameState> GameStateNotifier => Context.Get<INotifier<GameState>>("GameStateNotifier")!;
}
