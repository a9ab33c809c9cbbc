using System.Diagnostics;
using Mercavia.Engine;
using Mercavia.Services;
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.App;

/// <summary>
/// A whole game without a window, from its start on. Several can run side by side: give them one backend and one realtime service.
/// </summary>
public sealed class GameRun : IDisposable
{
    /// <summary>How much faster than the services' time the game's may pass while it waits for them.</summary>
    const double MostHaste = 50;

    readonly CountedLine _line;
    readonly HashSet<string> _said = [];
    readonly Stopwatch _quiet = new(),
        _pace = new();

    /// <param name="greets">Lets things open by themselves in the menu.</param>
    /// <param name="isAsked">Whether he wants the lesson, too.</param>
    /// <param name="isFar">The services are on another machine.</param>
    /// <param name="server">The folder or address by which they are known.</param>
    public GameRun(
        IBackendConnection backend,
        IRooms? rooms = null,
        string? dataFolder = null,
        string firstScene = SceneNames.Main,
        bool greets = false,
        bool isAsked = false,
        bool isFar = false,
        string server = "",
        int seed = 1
    )
    {
        World = new World(new WorldOptions { DataFolder = dataFolder, Seed = seed });
        World.Log.Written += line =>
        {
            Lines.Add(line);
            if (IsNews(line.Message))
                _quiet.Restart();
        };
        if (!isAsked)
            World.Preferences.Set("TutorialIgnored", 1);
        _line = new CountedLine(backend);
        rooms ??= new InMemoryRooms(World.Time, draw: World.Random.Next);
        Entry.Setup(
            World,
            new Launch(new BackendClient(_line), rooms)
            {
                FirstScene = firstScene,
                Greets = greets,
                ServedHere = !isFar,
                Server = server,
            }
        );
        World.SetFocus(true);
    }

    public World World { get; }

    public List<LogLine> Lines { get; } = [];

    public IContext Context
    {
        get
        {
            IContext? context = null;
            World.Do(() => context = Mercavia.Context.Instance);
            return context!;
        }
    }

    /// <summary>An entity through which a test reaches every service.</summary>
    public Entity Services => new(Context);

    public bool IsReady => Has(" after the start");

    /// <summary>An answer is on its way, or whoever is to take it there.</summary>
    public bool IsWaiting => _line.IsBusy || ThreadPool.PendingWorkItemCount > 0;

    /// <summary>What can be pressed now, beside the menu.</summary>
    public IEnumerable<string> Buttons => AllButtons.Select(button => button.Object.Name);

    /// <summary>Those that a stroll through the menu leads to. Others need a record that says what they are about.</summary>
    public IEnumerable<LogicAtomWindowLobby> MenuWindows =>
        Enum.GetValues<LogicAtomWindowLobby>()
            .Except([Undefined, WndSplash, WndConnecting, WndMainMenu, WndTopPanel, WndDailyBonus])
            .Except([WndModalDialog, WndModalDialogRed, WndModalDialogGreen])
            .Where(window =>
                Services.LobbyUIManager.HasWindow(window) && !NeedsRecord(Services.LobbyUIManager.GetWindow(window).GetType())
            );

    static bool NeedsRecord(Type? window) =>
        window != null && (window.Name.StartsWith("RequestWindow", StringComparison.Ordinal) || NeedsRecord(window.BaseType));

    IEnumerable<Button> AllButtons =>
        World
            .Scenes.Top.SelectMany(root => root.GetAllInChildren<Button>())
            .Where(button => button.Object.GetInParents<UIMainMenu>() == null && button.Object.GetInParents<UITopPanel>() == null);

    public bool Has(string text) => Lines.Any(line => line.Message.Contains(text));

    /// <summary>
    /// Lives until something is so, as long as the game goes on. Answers of the services come from other threads, so it has a minute of real
    /// time for its next step.
    /// </summary>
    public void Until(Func<bool> condition, double step = .1)
    {
        _quiet.Restart();
        bool isSo;
        while (!(isSo = condition()) && _quiet.Elapsed < TimeSpan.FromSeconds(60))
        {
            _pace.Restart();
            // The game's time mustn't run away from the answer.
            if (IsWaiting)
            {
                Thread.Sleep(1);
                World.Step(Math.Min(step, _pace.Elapsed.TotalSeconds * MostHaste));
            }
            else
            {
                Thread.Yield();
                World.Step(step);
            }
        }
        Assert.True(isSo, string.Join("\n", Lines.TakeLast(30).Select(line => line.Message)));
    }

    /// <summary>A decision in a match, or words that are new. A game that only waits repeats itself.</summary>
    bool IsNews(string line)
    {
        int number = line.AsSpan().IndexOfAnyInRange('0', '9');
        return line.StartsWith("#decisions.", StringComparison.Ordinal) || _said.Add(number < 0 ? line : line[..number]);
    }

    public void Press(string button) => World.Do(() => AllButtons.Last(b => b.Object.Name == button).Click());

    public void Dispose() => World.Dispose();

    sealed class CountedLine(IBackendConnection line) : IBackendConnection
    {
        int _open;

        public bool IsBusy => Volatile.Read(ref _open) > 0;

        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            Interlocked.Increment(ref _open);
            try
            {
                return await line.Exchange(message, cancel);
            }
            finally
            {
                Interlocked.Decrement(ref _open);
            }
        }
    }
}
