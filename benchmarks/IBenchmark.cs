namespace Mercavia.Benchmarks;

/// <summary>A measured run. It is called by the name of its class, without "Benchmark" and in small letters.</summary>
public interface IBenchmark
{
    /// <summary>Measures and gives the figures, whose names tell their units.</summary>
    object Run(string[] args);
}

/// <summary>A run in whose process a server or thousands of clients live. Memory is collected there as on a server.</summary>
public interface ICrowdBenchmark : IBenchmark;
