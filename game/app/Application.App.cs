/*
 * Gives bodies to start-up steps that RegisterServices calls in a fixed order. The earlier ones
 * mainly hand Context lambdas that build a service, so much of their code belongs to the building
 * and not to the step. The Firebase step and those after it act at once: they run a command, put
 * test texts on the screen, start controllers and ask for the country. These rely on what Context,
 * Config and World hold by then.
 */
using System.Runtime.InteropServices;
using Mercavia.Crashlytics;
using Mercavia.Engine;
using Mercavia.Firebase;
using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeErrorHandlers()
    {
        Context.AddSingle(() => new PlayFabErrorHandler(Log));
        PlayFabErrorHandler.OnError += (_, error) =>
        {
            // The account, its address or its device is banned.
            if ((int)error.Code is 1002 or 1557 or 1558)
                Log.Error("#error ban detected");
            // A timeout goes to the same watch that Restart begins and AfterLoad ends.
            if (error.Code == BackendErrorCode.TimedOut)
                StartWatch.Of(World).Report(error.Message);
        };
        Context.AddSingle<ICriticalErrorHandler>(() => new CriticalErrorHandler(Context));
        Context.AddSingle<ILogSender>(() => new LogSender(Context));
    }

    partial void InitializeVersionProvider() => Context.AddSingle<IVersionNumberProvider>(() => new VersionNumberProvider(Context));

    /// <summary>
    /// The links between the notifiers are made inside the lambda. Until it has run, a match start
    /// that StartMatchNotifier reports doesn't become a game state.
    /// </summary>
    partial void InitializeGameStateNotifier() =>
        Context.AddSingle<INotifier<GameState>>(
            () =>
            {
                var notifier = new Notifier<GameState>();
                notifier.NotifyEvent += (_, state) => OnGameStateNotificationReceived(state);
                StartMatchNotifier.NotifyEvent += (_, starts) =>
                {
                    // A true becomes GameState.Start, for which OnGameStateNotificationReceived
                    // sets the match background and returns. A false is dropped: the ways back to
                    // the menu are announced as states of their own.
                    if (starts)
                        notifier.Notify(GameState.Start);
                };
                return notifier;
            },
            "GameStateNotifier"
        );

    partial void InitializeVariables() => Context.AddSingle(() => new Variables(Context));

    partial void InitializeGameConfig() => Context.Add<IGameConfig>(() => ResourceManager.Load<GameConfig>("Configs/GameConfig")!);

    partial void InitializeMusicProvider() => Context.Add<IMusicProvider>(() => ResourceManager.Load<MusicConfig>("Configs/MusicConfig")!);

    partial void InitializeFirebase()
    {
        // Stays in place when Context has no EventsFile, so the command below gets an object in
        // either case.
        IFirebase firebase = new NullFirebase();
        if (Context.Get<EventsFile>() is { } file)
        {
            firebase = new RealFirebase(Context, file);
            // The logger has to be in Context already, since the ! checks nothing.
            // InitializeCrashlytics runs just before this step.
            Context.Get<ICrashlyticsLogger>()!.SetCrashlytics(new FirebaseCrashlytics(firebase, file));
        }
        new InitializeFirebaseCommand(Context, firebase).Execute();
    }

    partial void InitializeAdvancedFPSCounter()
    {
        // ShowAboveAll returns the canvas, so FPSLogger goes there, while FPSVisualizer sits on
        // the text inside it.
        if (Config.AdvancedFPSCounter)
            ShowAboveAll<FPSVisualizer>("FPS", text => text.Rect.Place(Space.Small, Space.Small, 200, 32)).Add<FPSLogger>();
    }

    partial void InitializeIngameDebugConsole()
    {
        if (!Config.IngameDebugConsole)
            return;
        ShowAboveAll<LogTail>("IngameDebugConsole", text =>
        {
            text.Rect.Fill(Space.Small, Space.Small, Space.Small, Space.Small);
            text.Alignment = Alignment.LowerLeft;
            text.Size = 14;
            text.KeepsSide = true;
        });
    }

    /// <summary>Shows a text for those who test the game, in every scene.</summary>
    SceneObject ShowAboveAll<T>(string name, Action<Text> lay)
        where T : Component, new()
    {
        var canvas = new Template(name, root =>
        {
            var canvas = root.Add<Canvas>();
            (canvas.Layer, canvas.Order) = (DrawingLayers.All[^1], int.MaxValue);
            var text = root.AddRect("Text").Add<Text>();
            lay(text);
            // Set after lay has run, so no caller's layout can change it or the outline. The log
            // fills nearly the whole screen, and a text that took hits there would keep them from
            // the game below.
            text.TakesHits = false;
            text.Outline = new TextOutline(Ink.Dark, 3);
            text.Object.Add<T>();
        }).Instantiate(World);
        canvas.Persistent = true;
        return canvas;
    }

    partial void CreateFrameRateController() => new FrameRateController(Context).Start();

    partial void CreateResolutionController()
    {
        if (!Context.Get<Launch>()!.KeepsWindow)
            new SceneObject(World, "ResolutionController") { Persistent = true }
                .Add<ResolutionController>()
                .SetVariables(Variables);
    }

    partial void CreateVSyncController()
    {
        new VSyncController(Context).Start();
        Log.Info("Current platform is: " + RuntimeInformation.RuntimeIdentifier);
    }

    partial void RefreshGeoLocation() =>
        Geolocation.Refresh(
            () => Log.Info($"Country: {Geolocation.Country} City: {Geolocation.City}"),
            () => Log.Error("Could not determine the geolocation!")
        );
}
