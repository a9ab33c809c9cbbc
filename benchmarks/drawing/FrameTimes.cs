/*
 * Times calls by Stopwatch and keeps one value each until Sum picks figures by rank; at least one
 * must exist.
 */
using System.Diagnostics;

namespace Mercavia.Benchmarks;

/// <summary>Collects how long frames took, and sums them up in milliseconds.</summary>
sealed class FrameTimes
{
    readonly List<double> _times = new();

    public void Measure(Action frame)
    {
        long start = Stopwatch.GetTimestamp();
        frame();
        _times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    public object Sum()
    {
        // Ranks need ascending order: of 600 times, index 594 gives p99, the sixth longest.
        _times.Sort();
        return new
        {
            frames = _times.Count,
            meanMs = Math.Round(_times.Average(), 3),
            medianMs = Math.Round(_times[_times.Count / 2], 3),
            p99Ms = Math.Round(_times[_times.Count * 99 / 100], 3),
            worstMs = Math.Round(_times[^1], 3),
        };
    }
}
