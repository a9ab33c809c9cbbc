/*
 * Starts its own program seven times as a child and times each until it reports its first frame.
 * Run plays both parts: with the argument "child" it calls Begin, otherwise it launches and
 * measures. The two are joined by one line on standard output.
 */
using System.Diagnostics;
using Mercavia.Engine;

namespace Mercavia.Benchmarks;

/// <summary>From the start of a process to its first frame, an interface of twelve coloured pictures, signs and texts.</summary>
sealed class StartBenchmark : IBenchmark
{
    static readonly string[] Art =
    [
        "panda",
        "penguin",
        "frog",
        "bear",
        "trophy",
        "crown",
        "castle",
        "airplane",
        "sailboat",
        "ship",
        "locked",
        "balloon",
    ];

    public object Run(string[] args)
    {
        if (args is ["child"])
        {
            Begin();
            // Ends the process here, before Program prints any figures.
            Environment.Exit(0);
        }
        var times = new List<double>();
        for (int i = 0; i < 7; i++)
        {
            long start = Stopwatch.GetTimestamp();
            // "start" is the name by which Program finds this class.
            using var child = Process.Start(
                new ProcessStartInfo(Environment.ProcessPath!, ["start", "child"]) { RedirectStandardOutput = true }
            )!;
            // Blocks until the child's line arrives, so its shutdown isn't timed.
            child.StandardOutput.ReadLine();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Otherwise the next child would start beside this one.
            child.WaitForExit();
        }
        times.Sort();
        return new
        {
            medianMs = Math.Round(times[3]),
            bestMs = Math.Round(times[0]),
            worstMs = Math.Round(times[^1]),
        };
    }

    static void Begin()
    {
        using var stage = new Stage(1920, 1080);
        stage.World.Do(() =>
        {
            Kit.Sea(stage.Canvas);
            // Six to a row: picture 7 stands at 328, 440.
            foreach (var (i, art) in Art.Index())
                Kit.ArtButton(stage.Canvas, Picture.Named(art), art).Place(28 + i % 6 * 300, 140 + i / 6 * 300);
            Kit.Button(stage.Canvas, Glaze.Sun, "Play", Symbol.DiceFiveFill).Place(800, 800, 400, 100);
        });
        stage.Frame();
        // Must come after the frame, as the parent stops its clock on it.
        Console.WriteLine("The first frame is drawn.");
    }
}
