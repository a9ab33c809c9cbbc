/*
 * Steps a match of bots at 60 frames a second of its own time and measures how long the machine
 * takes for each frame. Making the match and its first 60 frames are reported apart, the latter
 * through FrameTimes. The main loop counts smooth and slow frames and notes each with the latest
 * diary entries, of which Cut keeps the ten longest.
 */
using System.Diagnostics;
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Benchmarks;

/// <summary>
/// A whole match of bots, every frame of it drawn. Options: --board Classic, Fantasy or Wonderland; --size 1920x1080; --seed; --seconds of the match's
/// time after which to stop; --every N draws each Nth frame only, to see many matches through.
/// </summary>
sealed class WatchBenchmark : IBenchmark
{
    /// <summary>Milliseconds that a frame may take.</summary>
    const double Smooth = 16,
        Jerk = 50;

    public object Run(string[] args)
    {
        string Option(string name, string usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : usual;
        int[] size = [.. Option("size", "1920x1080").Split('x').Select(int.Parse)];
        double seconds = double.Parse(Option("seconds", "7200"));
        int every = int.Parse(Option("every", "1"));
        using var stage = new Stage(size[0], size[1]);
        stage.World.Log.HasInfo = false;
        var begin = new FrameTimes();
        long made = Stopwatch.GetTimestamp();
        using var match = new WatchedMatch(
            stage.World,
            Enum.Parse<CellSkin>(Option("board", "Classic")),
            seed: int.Parse(Option("seed", "48"))
        ).WithWindows();
        var diary = new BoardDiary(stage.World, match.Board.Events);
        match.Start();
        double madeIn = Stopwatch.GetElapsedTime(made).TotalMilliseconds;
        // The first frames paint the board, behind the versus screen.
        for (int i = 0; i < 60; i++)
            begin.Measure(stage.Frame);

        int frames = 0,
            smooth = 0,
            jerks = 0;
        var longest = new List<(double Time, string What)>();
        // Counted on the world's clock, which the 60 opening frames have already moved on. It must
        // lie beyond them, since the figures read longest[0] and need at least one frame.
        double end = seconds;
        while (stage.World.Clock.Time < end)
        {
            long start = Stopwatch.GetTimestamp();
            stage.World.Step(1 / 60.0);
            double stepped = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Frames that aren't drawn are still counted and timed, so with --every above 1 the
            // share of smooth frames includes mere steps.
            if (frames % every == 0)
                stage.Draw();
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            frames++;
            smooth += time < Smooth ? 1 : 0;
            jerks += time > Jerk ? 1 : 0;
            // The text is built after the time is taken, so its cost doesn't fall into this frame.
            longest.Add(
                (
                    time,
                    $"{time:0} ms at {stage.World.Clock.Time:0.00} s, {stepped:0} ms of it before drawing; after {string.Join(", ", diary.Entries.TakeLast(3).Select(entry => entry.Event))}"
                )
            );
            // Keeps the list short in long matches: at 1001 entries it shrinks to 10.
            if (longest.Count > 1000)
                Cut();
            // Once there is a result, the match runs on until five seconds after its last tween.
            // The end can only move forward in time to an earlier moment, never past --seconds.
            if (match.Result != null)
                end = Math.Min(end, match.View.Timeline.GetLastTweenEndTime() + 5);
        }
        Cut();
        longest.ForEach(frame => Console.WriteLine(frame.What));
        return new
        {
            ended = match.Result != null,
            madeInMs = Math.Round(madeIn),
            begin = begin.Sum(),
            frames,
            under16Ms = Math.Round(smooth / (double)frames, 4),
            over50Ms = jerks,
            longestMs = Math.Round(longest[0].Time, 1),
            longestWas = longest[0].What,
        };

        void Cut()
        {
            // Longest first. With 4 entries nothing is removed, with 1001 the last 991.
            longest.Sort((one, other) => other.Time.CompareTo(one.Time));
            longest.RemoveRange(Math.Min(10, longest.Count), Math.Max(0, longest.Count - 10));
        }
    }
}
