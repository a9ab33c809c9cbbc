namespace Mercavia.Benchmarks;

/// <summary>People who want to play, and what changed clients have done that kept them longest from it.</summary>
/// <param name="people">Who they are, and what they do.</param>
sealed class Siege(string name, EveningPlan people)
{
    /// <summary>When people begin, in milliseconds, and how often they lose patience. Until then changed clients can prepare themselves.</summary>
    const int Start = 60_000,
        Patience = 35_000;

    /// <summary>After which nobody waits any more.</summary>
    const int Length = Start + 300_000;

    const int MostKept = 10,
        MostActs = 20;

    static readonly string[] Strangers = ["all", "league", "partners", "tournament"];

    /// <summary>What people do who wait for a game, again and again.</summary>
    static readonly Dictionary<string, Func<string, int, IEnumerable<EveningAct>>> Habits = new()
    {
        ["sits still"] = static (_, _) => [],
        ["cancels once"] = static (_, who) => [new(Start, who, "doubt", 4000)],
        ["begins anew"] = static (_, who) => Repeat((time, _) => [new EveningAct(time, who, "anew", 0)]),
        ["changes"] = static (game, who) =>
            Repeat(
                (time, turn) =>
                    [
                        new(time, who, "cancel", 0),
                        new(time + 1000, who, Strangers[(Array.IndexOf(Strangers, game) + turn) % Strangers.Length], 0),
                    ]
            ),
    };

    readonly Lock _lock = new();

    // The longest first.
    List<(double Seconds, EveningAct[] Acts)> _best = [];

    public static IEnumerable<Siege> All =>
        from residents in new[] { 12, 0 }
        from habit in Habits
        from game in Strangers.Append("pair")
        from spoilers in Enumerable.Range(1, 4)
        // There he would have to find others who change as he does.
        where habit.Key != "changes" || game != "pair" && residents > 0
        let few = EveningTable.All[game].IsForFriends ? 2 : 1
        let count = residents > 0 ? few
        : game is "all" or "league" ? 2
        : 4
        select new Siege(
            $"{game}, {(residents > 0 ? "residents" : "nobody else")}, {spoilers} against who {habit.Key}",
            new EveningPlan(
                count,
                residents,
                spoilers,
                0,
                Length,
                [
                    .. Enumerable
                        .Range(0, count)
                        .SelectMany(who => habit.Value(game, who).Concat(who % few == 0 ? [new EveningAct(Start, who, game, 0)] : [])),
                ]
            )
        );

    public string Name => name;

    public double Longest => _best[0].Seconds;

    static IEnumerable<EveningAct> Repeat(Func<int, int, EveningAct[]> act) =>
        Enumerable.Range(1, (Length - Start) / Patience).SelectMany(turn => act(Start + turn * Patience, turn));

    /// <returns>Seconds for which people wait.</returns>
    public static double Measure(EveningPlan plan, Action<string>? tell = null)
    {
        try
        {
            return (Evening.FindEnd(plan, tell) - Start) / 1000.0;
        }
        catch (Exception e)
        {
            // With what is broken nobody plays either.
            tell?.Invoke($"{e}");
            return (Length - Start) / 1000.0;
        }
    }

    EveningPlan Plan(IEnumerable<EveningAct> acts) => people with { Acts = [.. people.Acts.Concat(acts).OrderBy(act => act.Time)] };

    /// <summary>Varies one of the best plans, also with what others have found.</summary>
    public void Try(Random random, Siege other)
    {
        var acts = Pick(random).ToList();
        var others = other.Pick(random);
        for (int i = random.Next(1, 4); i > 0; i--)
        {
            int at = random.Next(acts.Count + 1);
            if (random.Next(3) > 0 && at < acts.Count)
                acts.RemoveAt(at);
            var act =
                others.Length == 0 || random.Next(3) > 0
                    ? EveningPlot.Draw(random, random.Next(2) * random.Next(2 * Start), random.Next(people.Spoilers))
                    : others[random.Next(others.Length)];
            // One of them takes to it, or all.
            var doing = random.Next(2) == 0 ? [act.Who % people.Spoilers] : Enumerable.Range(0, people.Spoilers);
            acts.InsertRange(at, doing.Select(who => act with { Who = who }));
        }
        EveningAct[] tried = [.. acts.Take(MostActs)];
        double seconds = Measure(Plan(tried));
        lock (_lock)
            // Of equals the latest stay: they may lead elsewhere.
            _best = [.. _best.Prepend((Seconds: seconds, Acts: tried)).OrderByDescending(static plan => plan.Seconds).Take(MostKept)];
    }

    EveningAct[] Pick(Random random)
    {
        lock (_lock)
            return _best.Count == 0 ? [] : _best[random.Next(_best.Count)].Acts;
    }

    /// <summary>The plan that has kept them longest, without what it doesn't need.</summary>
    public EveningPlan Shrink()
    {
        (double longest, var acts) = _best[0];
        foreach (var act in acts)
            if (Measure(Plan(acts.Except([act]))) >= longest)
                acts = [.. acts.Except([act])];
        var plan = Plan(acts);
        return plan with { Acts = [.. plan.Acts.Where(act => act.Time < Start + longest * 1000)] };
    }
}
