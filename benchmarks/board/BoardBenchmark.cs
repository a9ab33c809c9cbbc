/*
 * Runs one animated board at two window sizes in turn, each in a Stage of its own. Measure times
 * the making and the first drawing apart, lets 120 frames pass unmeasured, then times 600 with
 * FrameTimes. The changes to the scene are made between timed calls, so only stepping and drawing
 * count as frame time.
 */
using System.Diagnostics;
using System.Numerics;
using Mercavia.Gallery;

namespace Mercavia.Benchmarks;

/// <summary>A full board with all that moves on it: pawns that idle and one that walks, cells that blink, boats, a house that rises.</summary>
sealed class BoardBenchmark : IBenchmark
{
    public object Run(string[] args) =>
        new
        {
            at1280x720 = Measure(1280, 720),
            at1920x1080 = Measure(1920, 1080),
            threads = Environment.ProcessorCount,
        };

    static object Measure(int width, int height)
    {
        using var stage = new Stage(width, height);
        BoardStage board = null!;
        var begin = Stopwatch.StartNew();
        stage.World.Do(() => board = BoardStage.Middle(stage.Canvas, CellSkin.Classic));
        double made = begin.Elapsed.TotalMilliseconds;
        stage.Frame();
        double drawn = begin.Elapsed.TotalMilliseconds - made;
        stage.World.Do(() =>
        {
            foreach (int cell in (int[])[5, 6, 7, 9, 10, 12, 14])
                board[cell].SetBlink(true);
        });
        for (int i = 0; i < 120; i++)
            stage.Frame();
        var times = new FrameTimes();
        // The count is the whole process's, so unlike the times it includes what the moves and
        // levels below allocate.
        long before = GC.GetTotalAllocatedBytes();
        const int Frames = 600;
        for (int i = 0; i < Frames; i++)
        {
            int frame = i;
            // The target advances a cell every 15 frames and wraps: frame 465 leads to cell 31,
            // frame 480 to cell 0 again.
            if (i % 15 == 0)
                stage.World.Do(() => board.Pawns[0].Move(board[frame / 15 % 32].GetCharacterPoints()[0], .22f));
            // Levels go 0 to 4 and fall back to 0 at frame 300.
            if (i % 60 == 0)
                stage.World.Do(() => board[13].BuildingView?.SetLevel(frame / 60 % 5));
            times.Measure(stage.Frame);
        }
        Console.WriteLine(
            $"{width} x {height}: made in {made:0} ms, first drawn in {drawn:0} ms; {(GC.GetTotalAllocatedBytes() - before) / Frames} bytes allocated a frame, "
                + $"{stage.World.Drawing.KeptBytes >> 20} MB of pictures"
        );
        return times.Sum();
    }
}
