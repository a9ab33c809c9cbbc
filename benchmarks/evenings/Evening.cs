using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>People, residents and spoilers at the real service in virtual time, with a store that may be slow. <see cref="EveningRules"/> says what has to hold.</summary>
sealed class Evening
{
    /// <summary>What nobody can help, with a number of milliseconds up to 12,000.</summary>
    public static readonly Dictionary<string, Action<Evening, int>> Troubles = new()
    {
        ["slow"] = static (evening, time) => (evening._slowness, evening._slowUntil) = (time, evening.Now + 20_000),
        ["silent"] = static (evening, time) => evening.Bank.SilentUntil = evening.Now + time,
        ["replace"] = static (evening, gap) => evening.Replace(gap),
        ["crash"] = static (evening, gap) => evening.Crash(gap),
    };

    /// <summary>Milliseconds for which something may look wrong while people hear of it; and of a match.</summary>
    public const int Patience = 5000,
        OfMatch = 40_000;

    readonly Clock _time = new();
    readonly EveningPlan _plan;
    readonly Action<string>? _tell;
    readonly EveningResidents? _residents;
    readonly List<EveningSpoiler> _spoilers;

    // What games will ask the store for, and what it has still to answer to the service.
    readonly PriorityQueue<Action, long> _errands = new(),
        _answers = new();

    // Matches whose stakes it has taken, and when they end.
    readonly List<(NotedMatch Match, long End)> _paid = [];

    EveningFault? _fault;
    bool _hasRules = true;
    int _tables,
        _slowness;
    long _slowUntil,
        _backAt;

    Evening(EveningPlan plan, Action<string>? tell)
    {
        (_plan, _tell, Rules) = (plan, tell, new(this));
        Rooms = new(_time, counsel: new() { Begin = Begin, FindPlayers = FindPlayers }) { Delay = () => plan.Lag };
        People = [.. Enumerable.Range(0, plan.People).Select(i => new EveningPerson(this, $"P{i:00}"))];
        _spoilers = [.. Enumerable.Range(0, plan.Spoilers).Select(i => new EveningSpoiler(this, $"EVE{i}"))];
        Users = [.. People.Select(person => person.Name), .. _spoilers.Select(spoiler => spoiler.Name)];
        Bank = new(this, _time, Users, plan.Residents);
        Watch();
        _residents = plan.Residents == 0 ? null : new(this, plan.Residents, pace: HasSpoilers ? 0 : 5 * plan.Lag);
    }

    public EveningRules Rules { get; }

    public InMemoryRooms Rooms { get; }

    public EveningBank Bank { get; }

    public List<EveningPerson> People { get; }

    /// <summary>People and changed clients.</summary>
    public IReadOnlyList<string> Users { get; }

    public bool HasSpoilers => _spoilers.Count > 0;

    /// <inheritdoc cref="EveningResidents.CountFree"/>
    public int CountFree(IReadOnlyList<string> people) => _residents?.CountFree(people) ?? 0;

    public long Now => _time.Now;

    /// <summary>Whatever was said before has reached the service.</summary>
    public long Heard => Now - _plan.Lag - 500;

    public bool IsStoreSlow => Now <= Math.Max(_slowUntil + _slowness, Bank.SilentUntil + Patience);

    /// <summary>Somebody's game does something after so many milliseconds.</summary>
    public void Plan(Action errand, int delay) => _errands.Enqueue(errand, Now + delay);

    public void Tell(string what) => _tell?.Invoke($"{Now / 1000.0:0.0} {what}");

    /// <summary>Something must not happen, and has. The evening ends with this step.</summary>
    public void Blame(string kind, string what) => _fault ??= new(kind, what);

    /// <summary>Null for residents and spoilers.</summary>
    public EveningPerson? Find(string? user) => People.Find(person => person.Name == user);

    public EveningPerson? FindFriend(EveningPerson person) => People.ElementAtOrDefault(People.IndexOf(person) ^ 1);

    /// <summary>The match that has his stake.</summary>
    public NotedMatch? FindPaid(EveningPerson person) =>
        _paid.FindLast(paid => paid.Match.Players.Contains(person.Name)) is { Match: { } match, End: var end }
        && Now < end
        && !person.GivenUp.ContainsKey(match.Room)
            ? match
            : null;

    public bool IsPaid(NotedMatch match) => _paid.Exists(paid => paid.Match.Id == match.Id);

    /// <summary>Somebody has won it.</summary>
    public bool IsWon(NotedMatch match) => _paid.Exists(paid => paid.Match.Id == match.Id && Now > paid.End);

    /// <summary>Names a new table. No two of an evening have the same.</summary>
    public string Name(EveningTable table)
    {
        int number = ++_tables;
        return $"{(MatchProtocol.IsForFriends(table.Describe()) ? "+" : "")}{number:x8}-0000-{number / 1000:000}0-{number % 1000:000}0-00";
    }

    /// <returns>What was wrong first; null when all was right.</returns>
    public static EveningFault? Play(EveningPlan plan, Action<string>? tell = null)
    {
        try
        {
            var evening = new Evening(plan, tell);
            using (evening.Bank)
            using (evening._residents)
                evening.Live();
            return null;
        }
        catch (EveningFault fault)
        {
            return fault;
        }
        catch (Exception e)
        {
            e = e.GetBaseException();
            return new($"{e.GetType().Name} in {e.TargetSite?.Name}", $"{e}");
        }
    }

    /// <summary>Without the rules.</summary>
    /// <returns>When the first of its people have come to a match, or its end.</returns>
    public static long FindEnd(EveningPlan plan, Action<string>? tell = null)
    {
        var evening = new Evening(plan, tell) { _hasRules = false };
        using (evening.Bank)
        using (evening._residents)
        {
            evening.Follow(() => evening.People.Exists(person => evening.FindPaid(person) != null));
        }
        return evening.Now;
    }

    void Follow(Func<bool> isOver)
    {
        var acts = new Queue<EveningAct>(_plan.Acts);
        for (; Now < _plan.Length && !isOver(); Step())
            while (acts.TryPeek(out var act) && act.Time <= Now)
                Do(acts.Dequeue());
    }

    void Live()
    {
        Follow(static () => false);
        // All go home.
        _paid.ForEach(paid => Bank.End(paid.Match));
        People.ForEach(person => person.GoHome());
        _spoilers.ForEach(spoiler => spoiler.Leave());
        Rooms.NoticeLosses();
        var server = Rooms.Server;
        (int, int, int, int, int) Count() =>
            (Bank.Open, server.Rooms.Count(), server.Online, server.FindWaiting().Count, _residents?.Away ?? 0);
        for (int i = 0; i < 2000 && Count() != (0, 0, 0, 0, 0); i++)
        {
            Pass(1000);
            EndMatches();
        }
        if (Count() is var left && left != (0, 0, 0, 0, 0))
            throw new EveningFault("left", $"(matches, rooms, people, tables, residents) {left}");
        Bank.Check();
        if (_fault != null)
            throw _fault;
    }

    void Do(EveningAct act)
    {
        if (act.What == EveningPlan.Spoil)
        {
            if (Rooms.IsReachable)
                _spoilers[act.Who].Do(act.How);
        }
        else if (act.What.Contains('@'))
            _spoilers[act.Who].Plot(act.What, act.How);
        else if (!Troubles.TryGetValue(act.What, out var trouble))
            People[act.Who].Do(act.What, act.How);
        else if (Rooms.IsReachable)
        {
            Tell($"{act.What} {act.How}");
            trouble(this, act.How);
        }
    }

    /// <summary>The server ends in due form, and the next one comes after a while.</summary>
    void Replace(int gap)
    {
        // It waits for the store.
        Bank.SilentUntil = 0;
        var answering = Task.Run(() =>
        {
            while (_answers.TryDequeue(out var answer, out _))
                answer();
        });
        Rooms.Close();
        answering.Wait();
        Rooms.Replace();
        BeginAnew(gap);
    }

    /// <summary>The server is gone without a word. The next one gives all stakes back that the store knows.</summary>
    void Crash(int gap)
    {
        People.ForEach(person => person.LoseServer());
        _errands.Clear();
        _answers.Clear();
        _paid.Clear();
        Rooms.Restart();
        BeginAnew(gap);
        Rules.CrashedAt = Now;
    }

    void BeginAnew(int gap)
    {
        Watch();
        _backAt = Now + gap;
        Rooms.IsReachable = false;
        Rules.BeginAnew();
        Bank.BeginAnew();
        _residents?.BeginAnew();
    }

    void Watch()
    {
        Rooms.Server.Failed += what => Blame("failed", what);
        Rooms.Server.MatchClosed += (match, _) =>
        {
            if (People.Find(person => FindPaid(person)?.Id == match.Id) is { } player)
                Blame("broken off", $"{match.Room} is closed, and {player.Name} plays there");
            _paid.RemoveAll(paid => paid.Match.Id == match.Id);
            Plan(() => Bank.Pay(match), 0);
        };
    }

    void Pass(int milliseconds)
    {
        _time.Now += milliseconds;
        foreach (var queue in new[] { _answers, _errands })
            while (queue.TryPeek(out var errand, out long due) && due <= Now)
            {
                queue.Dequeue();
                errand();
            }
        Rooms.Server.Update();
        _residents?.Step(milliseconds);
        if (_fault != null)
            throw _fault;
    }

    void Step()
    {
        Pass(100);
        Rooms.IsReachable = Now >= _backAt;
        People.ForEach(person => person.Step());
        if (!Rooms.IsReachable)
            return;
        _spoilers.ForEach(spoiler => spoiler.Step());
        EndMatches();
        if (Now % Patience == 0)
            Rooms.NoticeLosses();
        if (!_hasRules)
            return;
        Rules.Check();
        Bank.Check();
    }

    void EndMatches()
    {
        foreach (var (match, _) in _paid.Where(paid => Now > paid.End).ToList())
        {
            Bank.End(match);
            EveningResidents.Win(this, match);
        }
    }

    /// <summary>Whom the host's game has given a place.</summary>
    static string[] FindPlayers(MatchLog lobby)
    {
        string seated = "";
        using var client = lobby.Open();
        client.EventReceived += said =>
        {
            if (said is { Code: MatchProtocol.Seats, Content: string users } && said.Sender == client.Room?.MasterNumber)
                seated = users;
        };
        while (client.IsConnected)
            client.Pump();
        return seated.Split(' ');
    }

    /// <summary>When the store is slow, half of the time passes before the stakes are taken, and half before anybody knows.</summary>
    Task<IReadOnlyList<string>?> Begin(NotedMatch match)
    {
        var players = People.FindAll(person => match.Players.Contains(person.Name));
        foreach (var one in players)
        foreach (var other in players)
            if (one.Avoids(other) && !Rooms.Server.Rooms.Any(home => home.FindSeat(one.Name) != null && home.FindSeat(other.Name) != null))
                Blame("blocked", $"{one.Name} shall play with {other.Name}");

        var answer = new TaskCompletionSource<IReadOnlyList<string>?>();
        long asked = Now;
        int half = Now < _slowUntil ? _slowness / 2 : 0;
        // They haven't won the tickets of tournaments either.
        string[] poor = [.. _spoilers.Where(spoiler => spoiler.IsPoor).Select(spoiler => spoiler.Name).Intersect(match.Players)];
        var findGone = match.FindGone;
        // Whatever anybody says from its first question on is heard afterwards.
        long? heard = null;
        match = match with
        {
            FindGone = () =>
            {
                heard ??= Heard;
                return [.. findGone(), .. poor];
            },
        };
        void Answer(Action work, int delay) => _answers.Enqueue(work, Now + delay);
        void Ask()
        {
            if (Bank.Begin(match, asked, () => TakeStakes(match, players, heard ?? Heard)) is { } missing)
                Answer(() => answer.SetResult(missing), half);
            else
                Answer(Ask, 500);
        }
        Answer(Ask, half);
        return answer.Task;
    }

    /// <param name="heard">Until when they could say no.</param>
    void TakeStakes(NotedMatch match, List<EveningPerson> players, long heard)
    {
        Tell($"{string.Join(", ", match.Players)} pay {match.Stake} for {match.Room}");
        _paid.Add((match, Now + OfMatch));
        _spoilers.FindAll(spoiler => match.Players.Contains(spoiler.Name)).ForEach(static spoiler => spoiler.OnPaid());
        foreach (var person in players)
            if (person.RefusedAt < heard)
                Blame("unwilling", $"{person.Name} pays, though he has said no");
            else if (person.Stake != match.Stake)
                Blame("stake", $"{person.Name} pays {match.Stake}, and agreed to {person.Stake}");
            else if (
                person is { IsAway: false, Game: { Lobby: { } table } game }
                && !person.Counted.Contains(table.Name)
                && !IsStoreSlow
                && Now > game.CameAt + Times.Count
            )
                Blame("unwarned", $"{person.Name} pays, and nobody has counted");
    }

    sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;

        /// <summary>A tournament is played.</summary>
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2030, 1, 2, 12, 0, 0, TimeSpan.Zero).AddMilliseconds(Now);
    }
}

/// <summary>Something that must not happen.</summary>
sealed class EveningFault(string kind, string what) : Exception($"{kind}: {what}")
{
    public string Kind => kind;
}
