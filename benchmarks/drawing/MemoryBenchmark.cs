/*
 * Keeps one stage busy for 10,000 frames and samples the process's memory after every thousandth.
 * Each frame changes one label and one sprite in rotation, and every fiftieth replaces a window.
 * The random numbers have a fixed seed, so each run asks for the same changes.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Benchmarks;

/// <summary>Memory over 10,000 frames in which things move, change colour, size and text, come and go.</summary>
sealed class MemoryBenchmark : IBenchmark
{
    public object Run(string[] args)
    {
        using var stage = new Stage(1280, 720);
        var labels = stage.AddPanels(100, 100);
        var random = new Random(1);
        var panda = stage.World.Assets.Load<Sprite>("pictures/fluent-emoji/panda")!;
        var sprites = Enumerable.Range(0, 100).Select(_ => stage.AddSprite(panda, default)).ToArray();
        var samples = new List<long>();
        SceneObject? window = null;
        for (int frame = 0; frame < 10_000; frame++)
        {
            stage.World.Do(() =>
            {
                labels[frame % labels.Count].Content = random.Next(1_000_000).ToString();
                var sprite = sprites[frame % sprites.Length];
                // Random bits give the colour, and the top byte is set so that the sprite is
                // opaque.
                sprite.Color = new SKColor((uint)random.Next() | 0xFF000000);
                sprite.Transform.LocalScale = new Vector3(random.NextSingle() + .5f);
                sprite.Transform.LocalPosition = new Vector3(random.Next(-900, 900), random.Next(-500, 500), 0);
                if (frame % 50 == 0)
                {
                    // The old window goes before the next comes, so at most one exists; on frame 0
                    // there is none.
                    window?.Destroy();
                    window = stage.Canvas.AddRect("window");
                    window.Rect.Fill();
                    Kit.Window(window, $"Window {frame}", 900 + random.Next(200), 600);
                }
            });
            stage.Frame();
            if (frame % 1000 == 999)
            {
                // Garbage and what finalizers release must be gone first, or the sample would
                // count it.
                GC.Collect();
                GC.WaitForPendingFinalizers();
                samples.Add(Environment.WorkingSet >> 20);
                Console.WriteLine(
                    $"{frame + 1} frames: {samples[^1]} MB, of which {GC.GetTotalMemory(false) >> 20} MB objects, {stage.World.Drawing.KeptBytes >> 20} MB pictures"
                );
            }
        }
        // Growth is taken from the second half only, so what fills up in the first 5,000 frames
        // doesn't count.
        return new
        {
            after1000Mb = samples[0],
            after5000Mb = samples[4],
            after10000Mb = samples[9],
            grownMb = samples[9] - samples[4],
        };
    }
}
