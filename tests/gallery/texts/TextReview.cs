using System.Collections;
using System.Collections.Concurrent;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Goes through scenes in a language, and tells which texts aren't good there.</summary>
static class TextReview
{
    /// <summary>Something to look at, which stops whenever there is something new.</summary>
    sealed record Scene(string Name, Func<World, IEnumerable> Play);

    /// <summary>Writes a line for each text that is cut, too small or still English, and gives their number.</summary>
    public static int Run(IReadOnlyList<SeenText> seen, string language)
    {
        var faults = seen.Where(text => text.Fault != null).GroupBy(text => (text.Key, IsEnglish: !text.IsOwn)).ToArray();
        foreach (var fault in faults)
        {
            var worst = fault.MinBy(text => text.Size)!;
            int others = fault.DistinctBy(text => text.Scene).Count() - 1;
            Console.WriteLine(
                $"{language}\t{worst.Scene}{(others > 0 ? $" +{others}" : "")}\t{worst.Fault}\t{worst.Key}\t{worst.Words.ReplaceLineEndings(" ")}"
            );
        }
        return faults.Length;
    }

    /// <summary>What the scenes say, in their order.</summary>
    /// <param name="plays">Also goes through the lesson, and a match on each board.</param>
    public static IReadOnlyList<SeenText> Look(IEnumerable<Show> shows, string language, bool plays)
    {
        var scenes = shows.Select(show => new Scene(show.Name, world =>
        {
            show.Open(world);
            return show.Play(world);
        }));
        if (plays)
            scenes = Enum.GetValues<CellSkin>()
                .Select(board => new Scene($"--match {board}", world => MatchShow.Play(world, board, seed: 48, every: .5, hasPerson: true)))
                .Prepend(new Scene("--lesson", world => LessonShow.Play(world)))
                .Concat(scenes);
        var seen = new ConcurrentBag<SeenText>();
        Parallel.ForEach(
            Partitioner.Create(scenes, EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) },
            scene =>
            {
                foreach (var text in Look(scene, language))
                    seen.Add(text);
            }
        );
        return [.. seen.OrderBy(text => text.Scene, StringComparer.Ordinal).ThenBy(text => text.Key, StringComparer.Ordinal)];
    }

    static ICollection<SeenText> Look(Scene scene, string language)
    {
        using var world = Show.CreateWorld(1280, 720, language);
        var reader = new ScreenReader(world);
        // Words and their places grow as a window opens: what counts is how large they become.
        var largest = new Dictionary<(string, string), SeenText>();
        foreach (var _ in scene.Play(world))
        foreach (var text in reader.Read(scene.Name))
            if (largest.GetValueOrDefault((text.Key, text.Words)) is not { } other || Measure(text).CompareTo(Measure(other)) > 0)
                largest[(text.Key, text.Words)] = text;
        return largest.Values;

        static (float, int) Measure(SeenText text) => (text.Size, text.Room == 0 ? int.MaxValue : text.Room);
    }
}
