using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Begins the game in the main scene, and passes on what happens to the program.</summary>
public sealed class Entry : Component, IApplicationEvents
{
    public event EventHandler? ApplicationQuit;
    public event EventHandler<bool>? ApplicationPause;
    public event EventHandler<bool>? ApplicationFocusChanged;

    static IContext Context => Mercavia.Context.Instance;

    /// <summary>
    /// Builds what reads JSON, which takes as long as opening the window does, and binds the program's code: let it run beside the start, and the
    /// first frames come sooner, those of a match too.
    /// </summary>
    public static void WarmUp(CancellationToken cancel = default)
    {
        JsonParser.Serialize(new Config(), true);
        CodeWarmUp.Run(cancel);
    }

    /// <summary>Opens the session log, decides how the window will open and prepares the scenes; the first of them begins with the world's next frame.</summary>
    public static void Setup(World world, Launch launch) =>
        world.Do(() =>
        {
            world.Item(_ => launch);
            // Numbers and dates read the same on every machine.
            CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
            var logger = Logger.LoggerInstance;
            logger.Initialize();
            if (world.Preferences.ReadFault is { } fault)
                world.Log.Error(fault);
            StartWatch.Of(world).Begin();
            if (launch.KeepsWindow)
                world.Screen.Begin(new WindowPlace(world.Screen.Width, world.Screen.Height), fullScreen: false);
            else
                ResolutionController.Restore(world);
            var crashes = logger.CrashListener;
            if (crashes.LastSessionWasCrashed())
                crashes.SetLastSessionCrashedFlag();
            else
                crashes.ClearLastSessionCrashedFlag();
            world.FocusChanged += focused =>
            {
                if (focused)
                    crashes.StartCrashListening();
                else
                    crashes.StopCrashListening();
            };
            // Between two scenes there is water, not the dark.
            world.Drawing.Background = Lagoon.Deep;
            world.Scenes.Add(SceneNames.Main, w => new SceneObject(w, "Entry").Add<Entry>());
            world.Scenes.Add(SceneNames.PressAnyButton, w => OpenBootScene<PressASceneBoot>(w));
            world.Scenes.Add(SceneNames.AcceptTermsAndPolicy, w => OpenBootScene<AcceptTermsAndPolicySceneBoot>(w));
            world.Scenes.Load(launch.FirstScene);
        });

    static void OpenBootScene<T>(World world)
        where T : SceneBoot, new() => new Template("Boot", root =>
        {
            root.Add<Canvas>();
            root.Add<T>();
        }).Instantiate(world);

    protected override void OnCreate()
    {
        Context.Clear();
        World.FocusChanged += OnFocusChanged;
        World.PauseChanged += OnPauseChanged;
        World.Quitting += OnQuitting;
    }

    protected override void OnStart()
    {
        var config = Config.Read();
        var launch = World.Item<Launch>(_ => throw new InvalidOperationException("The game wasn't set up"));
        Context.Add(() => launch);
        Context.Add(() => launch.Backend);
        Context.Add(() => launch.Rooms);
        Context.Add<IApplicationEvents>(() => this);
        Context.Add(() => config);
        InitializePlayFabDataKeysConfig<UserDataKeysConfig>();
        InitializePlayFabDataKeysConfig<TitleDataKeysConfig>();

        var logger = Logger.LoggerInstance;
        logger.SetDeviceID(Device.Id);
        logger.SetupLogFiles(config.MaxLogFilesCount, config.MaxLogFileSizeInKb);
        World.Log.Info("device ID: " + Device.Id);
        GameModeSettings.SetTestTeamLobbyEnabled(World, config.TestSoloLobbyWithFriendEnabled);

        var application = new Application(Context);
        application.Initialized += (_, _) => StartWatch.Of(World).Tell = () => application.CriticalErrorHandler.ShutdownGame();
        application.Initialized += (_, _) => application.Run();
        application.Initialize();
    }

    static void InitializePlayFabDataKeysConfig<T>()
        where T : ConfigBase, new() => Context.AddSingle<IConfig<T>>(() => new ConfigKeys<T>(Context));

    protected override void OnDestroy()
    {
        World.FocusChanged -= OnFocusChanged;
        World.PauseChanged -= OnPauseChanged;
        World.Quitting -= OnQuitting;
    }

    void OnFocusChanged(bool focused) => ApplicationFocusChanged?.Invoke(this, focused);

    void OnPauseChanged(bool paused) => ApplicationPause?.Invoke(this, paused);

    void OnQuitting()
    {
        ApplicationQuit?.Invoke(this, EventArgs.Empty);
        // Some settings wait for the next save of anybody.
        World.Preferences.Save();
    }
}
