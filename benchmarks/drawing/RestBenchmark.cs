using System.Collections;
using System.Diagnostics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>
/// The game in its own window, which nobody touches: percent of a core that the menu and the lobbies take. Needs a display, such as
/// xvfb-run -s "-screen 0 1920x1080x24" gives. Options: --seconds that each is measured.
/// </summary>
sealed class RestBenchmark : IBenchmark
{
    /// <summary>Seconds in which all has appeared and the code is compiled at its best.</summary>
    const int Settling = 20;

    public object Run(string[] args)
    {
        int seconds = Array.IndexOf(args, "--seconds") is var at and >= 0 ? int.Parse(args[at + 1]) : 20;
        return new
        {
            menu = Measure(null, seconds),
            solo = Measure(EventSource.WndMainMenuNewSoloGameBtn, seconds),
            team = Measure(EventSource.WndMainMenuNewTeamGameBtn, seconds),
            table = Measure(EventSource.WndMainMenuNewPrivateTableBtn, seconds),
        };
    }

    static object Measure(EventSource? door, int seconds)
    {
        using var world = new World(
            new WorldOptions
            {
                Width = 1920,
                Height = 1080,
                Seed = 1,
            }
        );
        world.Log.HasInfo = false;
        using var backend = new BackendService();
        var launch = new Launch(new BackendClient(new InProcessConnection(backend)), new InMemoryRooms(world.Time, draw: world.Random.Next))
        {
            KeepsWindow = true,
            Greets = false,
        };
        using var window = new Window(
            world,
            new WindowOptions { Graphics = Graphics.Software, BeforeOpening = () => Entry.Setup(world, launch) }
        );
        object figures = "closed";
        IEnumerator Watch()
        {
            var guest = new Guest(world);
            yield return Wait.Until(() => guest.IsInMenu);
            if (door is { } button)
                yield return Wait.Until(() => guest.TryPress(control => guest.IsMenuButton(control, button)));
            yield return Wait.Seconds(Settling);
            var start = Environment.CpuUsage.TotalTime;
            long begin = Stopwatch.GetTimestamp(),
                frame = world.Clock.Frame;
            yield return Wait.Seconds(seconds);
            var (worked, passed, frames) = (
                Environment.CpuUsage.TotalTime - start,
                Stopwatch.GetElapsedTime(begin),
                world.Clock.Frame - frame
            );
            figures = new
            {
                percent = Math.Round(worked / passed * 100, 1),
                // Where others keep the machine busy, frames are left out.
                framesASecond = Math.Round(frames / passed.TotalSeconds, 1),
                msAFrame = Math.Round(worked.TotalMilliseconds / frames, 2),
            };
            world.Quit();
        }
        world.Do(() => world.Routines.Start(Watch()));
        window.Run();
        Console.WriteLine($"{door?.ToString() ?? "Menu"}: {figures}");
        return figures;
    }
}
