using R3;

namespace Mercavia.Engine;

/// <summary>
/// Owns everything that runs: clock, scenes, routines, tweens, input, audio, assets, preferences, chance and drawing. Several worlds
/// can live in one process. All their code runs on the thread that calls <see cref="Step"/>.
/// </summary>
public sealed class World : IDisposable
{
    readonly WorldContext _context;
    readonly WorldFrames _frames;
    readonly WorldTime _time;
    readonly Dictionary<Type, object> _items = new();
    bool _closed;

    // Before anything is drawn: from then on Skia uses what this processor is best at.
    static World() => SkiaSharp.SKGraphics.Init();

    public World(WorldOptions? options = null)
    {
        Options = options ?? new WorldOptions();
        _context = new WorldContext(this);
        _frames = new WorldFrames(this);
        _time = new WorldTime(this, Options.StartTime ?? DateTimeOffset.UtcNow);
        Random = Options.Seed is { } seed ? new Random(seed) : new Random();
        Screen = new Screen(Options.Width, Options.Height);
        Routines = new Routines(this);
        Actions = new Actions(Input);
        Tweens = new Tweens(this);
        Animations = new Animations(this);
        Scenes = new Scenes(this);
        Drawing = new Drawing(this);
        Pointers = new Pointers(this);
        Selection = new Selection(this);
        Templates = new Templates(this);
        Assets = new Assets(this, Options.ContentFolder);
        Assets.AddLoader([".json"], AnimationClip.Read);
        Assets.AddLoader([".webp", ".png", ".svg", ".jpg"], Sprite.Read);
        Audio = new Audio(this);
        Preferences = new Preferences(Log, Options.DataFolder);
        Fonts = new Fonts(this);
        Camera = new SceneObject(this, "Camera") { Persistent = true }.Add<Camera>();
    }

    /// <summary>The world whose code is running, if any. Code that sits on a component asks that instead.</summary>
    public static World? Current => (SynchronizationContext.Current as WorldContext)?.World;

    public WorldOptions Options { get; }
    public Clock Clock { get; } = new();
    public Log Log { get; } = new();
    public Screen Screen { get; }
    public Scenes Scenes { get; }
    public Routines Routines { get; }
    public Devices Input { get; } = new();
    internal Actions Actions { get; }
    public Pointers Pointers { get; }
    public Selection Selection { get; }
    public Tweens Tweens { get; }
    internal Animations Animations { get; }
    public Layout Layout { get; } = new();
    public Drawing Drawing { get; }
    public Templates Templates { get; }
    public Assets Assets { get; }
    public Preferences Preferences { get; }
    public Audio Audio { get; }
    public Fonts Fonts { get; }
    public Clipboard Clipboard { get; } = new();
    public Http Http { get; } = new();

    /// <summary>Chance for everything that need not come out alike elsewhere: bots, windows, effects, names.</summary>
    public Random Random { get; set; }

    /// <summary>The camera that the world is drawn through.</summary>
    public Camera Camera { get; set; }

    /// <summary>Frames for R3's operators. Always pass it: R3's own default belongs to the whole process.</summary>
    public FrameProvider Frames => _frames;

    /// <summary>Wall clock and timers, moving with the frames. Always pass it to R3, delays and timeouts.</summary>
    public TimeProvider Time => _time;

    /// <summary>The program gained or lost the user's attention; also told once after the start.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The program was put to sleep (minimised) or woke again.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>The program is about to end.</summary>
    public event Action? Quitting;

    public bool Focused { get; private set; }

    public bool QuitAsked { get; private set; }

    /// <summary>One thing of a kind that belongs to this world, made on first use: the place for what others would make static.</summary>
    public T Item<T>(Func<World, T> make)
        where T : class
    {
        if (!_items.TryGetValue(typeof(T), out var item))
            _items[typeof(T)] = item = make(this);
        return (T)item;
    }

    /// <summary>Runs code as part of this world, as between two frames.</summary>
    public void Do(Action action)
    {
        var before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(_context);
        try
        {
            action();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(before);
        }
    }

    /// <summary>Runs a callback; what it throws is logged and ends only this callback.</summary>
    public void Guard<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>Lives through one frame, with or without a window.</summary>
    public void Step(double seconds) =>
        Do(() =>
        {
            Clock.Begin(seconds);
            Input.Update();
            Templates.FollowCode();
            Scenes.LoadNext();
            _context.Pump();
            Actions.Update();
            Pointers.Update();
            Scenes.Start();
            while (Clock.TakeFixedStep())
                Scenes.FixedUpdate();
            Scenes.Update();
            Routines.Update();
            _time.Update();
            _frames.Update();
            Tweens.Update();
            Animations.Update();
            Scenes.LateUpdate();
            Layout.Update();
            Audio.Update();
            Drawn?.Invoke();
            Routines.EndFrame();
        });

    /// <summary>The frame is settled and can be drawn.</summary>
    public event Action? Drawn;

    public void SetFocus(bool focused)
    {
        Focused = focused;
        Do(() => FocusChanged.Raise(this, focused));
    }

    public void SetPaused(bool paused) => Do(() => PauseChanged.Raise(this, paused));

    /// <summary>The player closes the window. True if he has been asked whether he means it: then it stays.</summary>
    public Func<bool>? Closing { get; set; }

    public void Close()
    {
        bool isAsked = false;
        Do(() => isAsked = Closing?.Invoke() == true);
        if (!isAsked)
            Quit();
    }

    /// <summary>Ends the program after this frame.</summary>
    public void Quit() => QuitAsked = true;

    public void Dispose()
    {
        if (_closed)
            return;
        _closed = true;
        Do(() =>
        {
            Quitting.Raise(this);
            Scenes.Clear(_ => true);
            Routines.StopAll();
            Audio.Dispose();
            // The last first: it may need those that were there before it.
            foreach (var item in _items.Values.Reverse().OfType<IDisposable>())
                Guard(item, i => i.Dispose());
            Drawing.Dispose();
            Http.Dispose();
        });
    }
}
