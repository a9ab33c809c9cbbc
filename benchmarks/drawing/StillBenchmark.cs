namespace Mercavia.Benchmarks;

/// <summary>A canvas of 2,000 things that rests, and the same with one text that changes every frame.</summary>
sealed class StillBenchmark : IBenchmark
{
    public object Run(string[] args)
    {
        using var stage = new Stage(1920, 1080);
        var labels = stage.AddPanels(1000, 1000);
        for (int i = 0; i < 60; i++)
            stage.Frame();
        var rest = new FrameTimes();
        for (int i = 0; i < 1000; i++)
            rest.Measure(stage.Frame);
        var change = new FrameTimes();
        for (int i = 0; i < 1000; i++)
            change.Measure(() =>
            {
                labels[500].Content = $"{i * 37}";
                stage.Frame();
            });
        return new { atRest = rest.Sum(), oneText = change.Sum() };
    }
}
