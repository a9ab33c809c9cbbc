/*
 * Plays three rounds from menu to table to match and back, and keeps for each stretch the number
 * of slow frames and the longest one. Live is the heart of it: it steps the world, draws into a
 * block of memory and takes the time of both. Press is Live with a button to hit on the way. All
 * stretches share the world, the guest and the pixels, so each begins where the one before ended.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>
/// What lies around a match, every frame of it drawn: the menu, a private table at which three bots sit down, the first seconds of the match, and
/// the menu again. Tells the longest frames of each; all that is new to the processor costs more in the first round, so there are some.
/// </summary>
sealed unsafe class EveningBenchmark : IBenchmark
{
    const int Width = 1920,
        Height = 1080,
        Rounds = 3;

    /// <summary>
    /// In milliseconds; a frame of exactly 50 doesn't count as a jerk.
    /// </summary>
    const double Jerk = 50;

    public object Run(string[] args)
    {
        using var world = new World(
            new WorldOptions
            {
                Width = Width,
                Height = Height,
                Seed = 1,
            }
        );
        world.Log.HasInfo = false;
        world.Preferences.Set("TutorialIgnored", 1);
        using var backend = new BackendService();
        Entry.WarmUp();
        // Stands as completed until the menu is reached, when the real rehearsal takes its place.
        // That is why the first stretch asks for the menu before it looks at this task.
        var rehearsal = Task.CompletedTask;
        Entry.Setup(
            world,
            new Launch(new BackendClient(new Line(backend)), new InMemoryRooms(world.Time, draw: world.Random.Next))
            {
                KeepsWindow = true,
                Greets = false,
                MenuReached = () => rehearsal = Task.Run(() => Rehearsal.Run(default)),
            }
        );
        world.SetFocus(true);
        var guest = new Guest(world);
        using var frame = new MemoryFrame(world);
        // Four bytes a pixel, 8,294,400 in all. The garbage collector doesn't know this memory, so
        // it is freed by hand below, after the last frame is drawn.
        void* pixels = NativeMemory.AlignedAlloc(Width * Height * 4, 64);
        var figures = new Dictionary<string, object>();

        // Goes on until the end has come and the seconds are over, whichever is later, by the
        // world's clock. Without an end the seconds alone decide. They must be above zero, or
        // there might be no frame at all and no longest one to report.
        void Live(string what, Func<bool>? end = null, double seconds = 0)
        {
            var times = new List<(double Time, double Stepped, int Frame)>();
            double start = world.Clock.RealTime;
            while ((end != null && !end()) || world.Clock.RealTime < start + seconds)
            {
                long begin = Stopwatch.GetTimestamp();
                // The world moves on by a sixtieth of a second however long the frame took, so a
                // slow frame doesn't make the next step larger.
                world.Step(1 / 60.0);
                double stepped = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
                frame.Draw((nint)pixels, Width, Height, Width * 4);
                // Taken before the sleep, which thus stays out of the figures. The count before
                // adding is the frame's number, from 0.
                times.Add((Stopwatch.GetElapsedTime(begin).TotalMilliseconds, stepped, times.Count));
                // The backend answers on threads of its own.
                Thread.Sleep(1);
            }
            int jerks = times.Count(time => time.Time > Jerk);
            var longest = times.OrderByDescending(time => time.Time).Take(4).ToArray();
            Console.WriteLine(
                $"{what}: {times.Count} frames, {jerks} over {Jerk} ms; "
                    + string.Join(
                        ", ",
                        longest.Select(time => $"{time.Time:0} ms at frame {time.Frame} with {time.Stepped:0} before drawing")
                    )
            );
            // A second stretch of the same name would replace the first, so the names carry the
            // round.
            figures[what] = new { jerks, longestMs = Math.Round(longest[0].Time, 1) };
        }

        void Press(string what, Predicate<Selectable> which)
        {
            bool isPressed = false;
            // Tries once before each frame until a button was hit, and then remembers it, so that
            // it isn't pressed again while the two seconds run out.
            Live(what, () => isPressed || (isPressed = guest.TryPress(which)), 2);
        }

        Live("start", () => guest.IsInMenu && rehearsal.IsCompleted, 5);
        for (int round = 1; round <= Rounds; round++)
        {
            Press($"table {round}", control => guest.IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
            for (int bot = 1; bot <= 3; bot++)
                Press($"bot {bot} of table {round}", IsBotButton);
            Press($"match {round}", control => control.Object.Name == "createroom_btn_create_matchmaking");
            // Twelve seconds at least, counted from the press before, and longer if the match
            // isn't being played by then.
            Live($"first turns {round}", () => guest.IsPlaying, 12);
            world.Do(() => guest.Game.StartupManager.LeaveGame(GameState.Exit));
            Live($"menu {round}", () => guest.IsInMenu, 3);
        }
        NativeMemory.AlignedFree(pixels);
        return figures;
    }

    /// <summary>To a backend that has threads of its own, as a server has.</summary>
    sealed class Line(BackendService backend) : IBackendConnection
    {
        /// <summary>
        /// Handles the message on the thread pool, so its work doesn't hold up the thread that
        /// steps and draws.
        /// </summary>
        public Task<string> Exchange(BackendMessage message, CancellationToken cancel) => Task.Run(() => backend.Handle(message), cancel);
    }

    /// <summary>
    /// True for the bot button of a seat itself, not for other controls that lie within the same
    /// seat.
    /// </summary>
    static bool IsBotButton(Selectable control) =>
        control.Object.GetInParents<LobbySeat>() is { } seat && seat.Bot.Object == control.Object;
}
