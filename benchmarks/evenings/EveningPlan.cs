namespace Mercavia.Benchmarks;

/// <summary>All that happens in an evening, in a line that can be played again. Times are in milliseconds.</summary>
/// <param name="Lag">That a message takes.</param>
sealed record EveningPlan(int People, int Residents, int Spoilers, int Lag, int Length, IReadOnlyList<EveningAct> Acts)
{
    /// <summary>What changed clients do who have no <see cref="EveningPlot"/>.</summary>
    public const string Spoil = "spoil";

    public static EveningPlan Draw(int seed, int spoilers)
    {
        var random = new Random(seed);
        int people = random.Next(4) == 0 ? random.Next(10, 40) : random.Next(2, 10);
        int length = random.Next(90_000, 300_000);
        var acts = new List<EveningAct>();
        // Now and then one thing comes soon after the other.
        void Add(int pace, int who, string[] choice, int most)
        {
            int Wait() => random.Next(100, random.Next(3) == 0 ? Math.Min(pace, 2000) : pace);
            for (int time = random.Next(pace); time < length && choice.Length > 0; time += Wait())
                acts.Add(new(time, who, choice[random.Next(choice.Length)], random.Next(most)));
        }
        // Each evening has games, habits and troubles of its own. In some, friends come and go while the store takes its time.
        string[] games = random.GetItems(EveningTable.All.Keys.ToArray(), 2),
            habits = random.GetItems(EveningPerson.Habits.Keys.ToArray(), random.Next(8)),
            troubles = random.GetItems(Evening.Troubles.Keys.ToArray(), random.Next(3));
        if (random.Next(3) == 0)
            (games, habits, troubles) = (
                [random.Next(2) == 0 ? "pair" : "private"],
                // Somebody may think better of it while the stakes are taken.
                ["visit", "visit", .. random.GetItems(["cancel", "pause", "stake"], 2), .. habits],
                ["slow", .. troubles]
            );
        // In others somebody has only residents, and maybe who keeps them away.
        bool isAlone = random.Next(3) == 0;
        if (isAlone)
            (people, length, habits, troubles) = (random.Next(1, 3), random.Next(200_000, 300_000), [], spoilers > 0 ? [] : troubles);
        for (int who = 0; who < people; who++)
            Add(40_000, who, [.. games, .. habits], 20_000);
        Add(40_000, 0, troubles, 12_000);
        for (int who = 0; who < spoilers; who++)
        {
            Add(random.Next(200, 3000), who, [Spoil], int.MaxValue);
            for (int i = random.Next(6), time = random.Next(isAlone ? 20_000 : 200_000); i > 0; i--)
                acts.Add(EveningPlot.Draw(random, time, who));
        }
        return new(
            people,
            // Each changed client may keep three for a while.
            isAlone || random.Next(3) == 0
                ? 3 * spoilers + random.Next(1, isAlone ? 4 : 8)
                : 0,
            spoilers,
            random.Next(3) * 150,
            length,
            [.. acts.OrderBy(act => act.Time)]
        );
    }

    /// <summary>Leaves out whatever the same fault doesn't need.</summary>
    public EveningPlan Shrink(string fault)
    {
        var plan = this;
        bool Try(EveningPlan smaller)
        {
            bool fails = Evening.Play(smaller)?.Kind == fault;
            if (fails)
                plan = smaller;
            return fails;
        }
        Try(plan with { Residents = 0 });
        Try(plan with { Lag = 0 });
        for (int size = Acts.Count / 2; size > 0; )
        {
            int before = plan.Acts.Count;
            for (int at = 0; at < plan.Acts.Count; )
                if (!Try(plan with { Acts = [.. plan.Acts.Take(at), .. plan.Acts.Skip(at + size)] }))
                    at += size;
            // One after the other as long as any can go.
            if (size > 1 || plan.Acts.Count == before)
                size /= 2;
        }
        return plan;
    }

    public static EveningPlan Parse(string text)
    {
        string[][] parts = [.. text.Split("; ").Select(part => part.Split(' '))];
        int[] head = [.. parts[0].Select(int.Parse)];
        var acts = parts[1..].Select(act => new EveningAct(int.Parse(act[0]), int.Parse(act[1]), act[2], int.Parse(act[3])));
        return new(head[0], head[1], head[2], head[3], head[4], [.. acts]);
    }

    public override string ToString() => string.Join("; ", [$"{People} {Residents} {Spoilers} {Lag} {Length}", .. Acts]);
}

/// <param name="Who">Which of the people, or of the spoilers.</param>
/// <param name="What">A game, a habit or a trouble.</param>
/// <param name="How">For how long, or with whom.</param>
sealed record EveningAct(int Time, int Who, string What, int How)
{
    public override string ToString() => $"{Time} {Who} {What} {How}";
}
