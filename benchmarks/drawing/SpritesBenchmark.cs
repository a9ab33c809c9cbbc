/*
 * Measures a crowded scene at two window sizes, each in a fresh Stage. The local function Next
 * moves the sprites, changes a tenth of the texts and then draws; it runs 60 times unmeasured and
 * 600 times under FrameTimes. The cost of making the changes is therefore part of each time.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Benchmarks;

/// <summary>A match in full swing: 1,000 moving sprites over 300 panels and 200 texts, of which one in ten changes every frame.</summary>
sealed class SpritesBenchmark : IBenchmark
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
        var labels = stage.AddPanels(300, 200);
        // Drawn at 64 pixels whatever the window's size.
        float unit = Canvas.ReferenceHeight / height;
        var sprites = new[] { "panda", "frog", "crown", "airplane", "trophy" }
            .Select(name => stage.World.Assets.Load<Sprite>("pictures/fluent-emoji/" + name)!.Sized(64 * unit))
            .ToArray();
        var moving = Enumerable.Range(0, 1000).Select(i => stage.AddSprite(sprites[i % sprites.Length], default).Transform).ToArray();
        int frame = 0;
        void Next()
        {
            frame++;
            // Each sprite has its own phase, and sine and cosine keep its position within half the
            // reference size from the middle.
            for (int i = 0; i < moving.Length; i++)
                moving[i].LocalPosition = new Vector3(
                    MathF.Sin(i * 1.7f + frame * .03f) * (Canvas.ReferenceWidth / 2),
                    MathF.Cos(i * 2.3f + frame * .025f) * (Canvas.ReferenceHeight / 2),
                    0
                );
            // The start shifts with the frame: frame 3 changes labels 3, 13 and so on to 193,
            // which is 20 of 200. Each label thus changes every tenth frame.
            for (int i = frame % 10; i < labels.Count; i += 10)
                labels[i].Content = $"{frame * 37 % 100000}";
            stage.Frame();
        }
        for (int i = 0; i < 60; i++)
            Next();
        var times = new FrameTimes();
        long before = GC.GetTotalAllocatedBytes();
        for (int i = 0; i < 600; i++)
            times.Measure(Next);
        Console.WriteLine(
            $"{width} x {height}: {(GC.GetTotalAllocatedBytes() - before) / 600} bytes allocated a frame, {stage.World.Drawing.KeptBytes >> 10} KB of pictures"
        );
        return times.Sum();
    }
}
