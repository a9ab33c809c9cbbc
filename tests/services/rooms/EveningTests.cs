using System.Diagnostics;
using Mercavia.Benchmarks;

namespace Mercavia.Services.Tests;

/// <summary>What nobody has thought of. The benchmark "evenings" looks for longer.</summary>
public sealed class EveningTests
{
    /// <summary>When it fails, it names a plan that the benchmark plays again.</summary>
    [Theory, InlineData(0), InlineData(3)]
    public void Nothing_goes_wrong_in_random_evenings(int spoilers)
    {
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < 3; )
        {
            var plan = EveningPlan.Draw(Random.Shared.Next(), spoilers);
            if (Evening.Play(plan) is { } fault)
                Assert.Fail($"{fault.Message}\n{plan.Shrink(fault.Kind)}");
        }
    }
}
