using System.Globalization;

namespace Mercavia.Tests.Walks;

/// <summary>
/// Somebody does whatever a player can do, from many places on, while his friend comes and goes and lines break. After each step all that always
/// holds must hold, and at the end he must find home. A few walks from each place are a test; before and after changes of windows take new ones:
/// <code>MERCAVIA_WALKS="5000 200" dotnet test --project tests/game --filter-class '*WalkTests'    # first seed, how many from each place</code>
/// Each fault is told once, with the fewest steps that lead to it.
/// </summary>
public sealed class WalkTests
{
    const int MostSteps = 14;

    public static TheoryData<string> Places => [.. Walker.Places.Keys];

    [Theory]
    [MemberData(nameof(Places))]
    public void Every_way_leads_home(string place)
    {
        int[] walks =
        [
            .. (Environment.GetEnvironmentVariable("MERCAVIA_WALKS") ?? "1 2")
                .Split(' ')
                .Select(static number => int.Parse(number, CultureInfo.InvariantCulture)),
        ];
        var faults = new Dictionary<string, string>();
        for (int seed = walks[0]; seed < walks[0] + walks[1]; seed++)
        {
            var random = new Random(seed);
            var way = new List<string>();
            int left = random.Next(2, MostSteps);
            if (
                Walk(place, seed, walker => left-- > 0 ? Add(way, walker.Choose(random)) : null) is { } fault
                && !faults.ContainsKey(NameOf(fault))
            )
                faults[NameOf(fault)] = $"{fault}\n  seed {seed}, way:\n    {string.Join("\n    ", Shorten(place, seed, way, fault))}";
        }
        Assert.True(faults.Count == 0, string.Join("\n\n", faults.Values));
    }

    static string Add(List<string> way, string step)
    {
        way.Add(step);
        return step;
    }

    /// <summary>Null when all was well.</summary>
    /// <param name="next">The next step; null for the way home.</param>
    static string? Walk(string place, int seed, Func<Walker, string?> next)
    {
        try
        {
            using var walker = new Walker(place);
            while (next(walker) is { } step)
                if (walker.Do(step) is { } fault)
                    return fault;
            return walker.GoHome(byPad: seed % 2 == 0);
        }
        catch (Exception e)
        {
            return $"{e.GetType().Name}: {e.Message}\n{e.StackTrace}";
        }
    }

    static string NameOf(string fault) => fault.Split('\n')[0];

    /// <summary>Leaves out every step without which the same still happens.</summary>
    static List<string> Shorten(string place, int seed, List<string> way, string fault)
    {
        bool IsSame(List<string> shorter)
        {
            var steps = new Queue<string>(shorter);
            return Walk(place, seed, _ => steps.TryDequeue(out string? step) ? step : null) is { } other && NameOf(other) == NameOf(fault);
        }
        if (!IsSame(way))
            return ["(not again)", .. way];
        for (int i = way.Count - 1; i >= 0; i--)
        {
            List<string> shorter = [.. way[..i], .. way[(i + 1)..]];
            if (IsSame(shorter))
                way = shorter;
        }
        return way;
    }
}
