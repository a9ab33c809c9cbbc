using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>People, residents and spoilers at the real service in virtual time, with a store that may be slow. After each step all has to be right.</summary>
sealed class Evening
{
    /// <summary>The store needs long for an answer, or is out of reach meanwhile; another server takes this one's place.</summary>
    public static readonly string[] Troubles = ["slow", "slow", "replace"];

    /// <summary>Milliseconds for which something may look wrong while people hear of it; in which somebody finds to the match that he has paid for; of a match.</summary>
    const int Patience = 5000,
        ToFindBack = 25_000,
        OfMatch = 40_000;

    readonly Clock _time = new();
    readonly EveningPlan _plan;
    readonly Action<string>? _tell;
    readonly List<EveningPerson> _residents = [];
    readonly List<EveningSpoiler> _spoilers;

    // What the store has still to do.
    readonly PriorityQueue<Action, long> _errands = new();

    // Matches whose stakes it has taken, and when they end.
    readonly List<(NotedMatch Match, long End)> _open = [];

    // Since when something has been so.
    readonly Dictionary<object, long> _since = [];
    EveningFault? _fault;
    int _tables,
        _slowness;
    long _slowUntil,
        _backAt;

    Evening(EveningPlan plan, Action<string>? tell)
    {
        (_plan, _tell) = (plan, tell);
        Rooms = new(_time, counsel: new() { Begin = Begin }) { Delay = () => plan.Lag };
        People = [.. Enumerable.Range(0, plan.People).Select(i => new EveningPerson(this, $"P{i:00}"))];
        _spoilers = [.. Enumerable.Range(0, plan.Spoilers).Select(i => new EveningSpoiler(this, $"EVE{i}"))];
        Watch();
    }

    public InMemoryRooms Rooms { get; }

    public List<EveningPerson> People { get; }

    public long Now => _time.Now;

    /// <summary>Whatever was said before has reached the service.</summary>
    public long Heard => Now - _plan.Lag - 500;

    public void Tell(string what) => _tell?.Invoke($"{Now / 1000.0:0.0} {what}");

    public EveningPerson? FindFriend(EveningPerson person) => People.ElementAtOrDefault(People.IndexOf(person) ^ 1);

    public string NameTable(bool isForFriends) =>
        $"{(isForFriends ? "+" : "")}{++_tables:x8}-0000-{_tables / 1000:000}0-{_tables % 1000:000}0-00";

    /// <returns>What was wrong first; null when all was right.</returns>
    public static EveningFault? Play(EveningPlan plan, Action<string>? tell = null)
    {
        try
        {
            new Evening(plan, tell).Live();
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

    void Live()
    {
        foreach (var act in _plan.Acts)
        {
            while (Now < act.Time)
                Step();
            Do(act);
        }
        while (Now < _plan.Length)
            Step();
        // All go home.
        People.Concat(_residents).ToList().ForEach(person => person.Client.Dispose());
        _spoilers.ForEach(spoiler => spoiler.Leave());
        Rooms.NoticeLosses();
        for (int i = 0; i < 200; i++)
            Pass(10_000);
        var server = Rooms.Server;
        if ((_open.Count, server.Rooms.Count(), server.Online, server.FindWaiting().Count) is var left && left != (0, 0, 0, 0))
            throw new EveningFault("left", $"(matches, rooms, people, tables) {left}");
    }

    void Do(EveningAct act)
    {
        switch (act.What)
        {
            case "slow":
                Tell($"The store needs {act.How} ms");
                (_slowness, _slowUntil) = (act.How, Now + 20_000);
                break;
            case "replace" or "spoil" when Now < _backAt:
                break;
            case "replace":
                Replace(act.How);
                break;
            case "spoil":
                _spoilers[act.Who].Do(act.How);
                break;
            default:
                People[act.Who].Do(act.What, act.How);
                break;
        }
    }

    void Replace(int gap)
    {
        Tell($"Another server comes in {gap} ms");
        // This one waits for the store.
        var answering = Task.Run(() =>
        {
            while (_errands.TryDequeue(out var errand, out _))
                errand();
        });
        Rooms.Close();
        answering.Wait();
        Rooms.Replace();
        Watch();
        _backAt = Now + gap;
        _since.Clear();
        _residents.ForEach(resident => resident.Do("restart", 1));
    }

    void Watch()
    {
        Rooms.Server.Failed += what => _fault ??= new("failed", what);
        Rooms.Server.MatchClosed += (match, _) => _open.RemoveAll(open => open.Match.Id == match.Id);
    }

    void Pass(int milliseconds)
    {
        _time.Now += milliseconds;
        while (_errands.TryPeek(out var errand, out long due) && due <= Now)
        {
            _errands.Dequeue();
            errand();
        }
        Rooms.Server.Update();
        if (_fault != null)
            throw _fault;
    }

    void Step()
    {
        Pass(100);
        Rooms.IsReachable = Now >= _backAt;
        People.ForEach(person => person.Step());
        _residents.ForEach(resident => resident.Step());
        if (!Rooms.IsReachable)
            return;
        foreach (var (match, _) in _open.Where(open => Now > open.End).ToList())
            Rooms.EndMatch(match.Id);
        if (Now % Patience == 0)
        {
            Rooms.NoticeLosses();
            SendResidents();
        }
        People.ForEach(Check);
        CheckWaiting();
    }

    void SendResidents()
    {
        foreach (var resident in _residents.FindAll(resident => resident is { IsIdle: true, IsAway: false }))
        {
            resident.Client.Dispose();
            _residents.Remove(resident);
        }
        foreach (var table in Rooms.Inside.FindWaiting())
        {
            if (table.Waited < 10 || table.Missing > _plan.Residents - _residents.Count)
                continue;
            var free = Residents.All.Select(guest => guest.Id).Except(table.Avoided).Except(_residents.Select(resident => resident.Name));
            _residents.AddRange(free.Take(table.Missing).ToList().Select(name => new EveningPerson(this, name, table.Room.Name)));
        }
    }

    /// <summary>When the store is slow, half of the time passes before the stakes are taken, and half before anybody knows.</summary>
    Task<IReadOnlyList<string>?> Begin(NotedMatch match)
    {
        var players = People.FindAll(person => match.Players.Contains(person.Name));
        foreach (var one in players)
        foreach (var other in players)
            if (one.Avoids(other) && !Rooms.Server.Rooms.Any(home => home.FindSeat(one.Name) != null && home.FindSeat(other.Name) != null))
                _fault ??= new("blocked", $"{one.Name} shall play with {other.Name}");
        if (match.Players.Distinct().Count() < match.Players.Count)
            _fault ??= new("twice", string.Join(", ", match.Players));

        var answer = new TaskCompletionSource<IReadOnlyList<string>?>();
        int half = Now < _slowUntil ? _slowness / 2 : 0;
        _errands.Enqueue(
            () =>
            {
                string[] missing = [.. players.Where(person => person.IsPoor).Select(person => person.Name).Union(match.FindGone())];
                if (missing.Length == 0)
                    TakeStakes(match, players);
                _errands.Enqueue(() => answer.SetResult(missing), Now + half);
            },
            Now + half
        );
        return answer.Task;
    }

    void TakeStakes(NotedMatch match, List<EveningPerson> players)
    {
        Tell($"{string.Join(", ", match.Players)} pay {match.Stake} for {match.Room}");
        _open.Add((match, Now + OfMatch));
        foreach (var person in players)
            if (person.HasRefused)
                _fault ??= new("unwilling", $"{person.Name} pays, though he has said no");
            else if (person.Stake != match.Stake)
                _fault ??= new("stake", $"{person.Name} pays {match.Stake}, and agreed to {person.Stake}");
    }

    /// <summary>For how many milliseconds something has been so.</summary>
    long Measure(object what, bool isSo)
    {
        if (isSo)
            return _since.TryAdd(what, Now) ? 0 : Now - _since[what];
        _since.Remove(what);
        return 0;
    }

    void Check(EveningPerson person)
    {
        void Forbid(string kind, bool isSo, int patience, string what)
        {
            if (Measure((kind, person), isSo) > patience)
                throw new EveningFault(kind, $"{person.Name} {what}");
        }
        static string Describe(IEnumerable<RoomMember> members) =>
            string.Join(' ', members.Select(member => $"{member.UserId}@{member.Seat}").Order());

        var seen = person.IsAway ? null : person.Client.Room;
        var room = Rooms.Server.Rooms.FirstOrDefault(room => room.Name == seen?.Name);
        var members = room?.Seats.Select(seat => seat.Describe()).Concat(room.Phase.Others.Select(other => other.Member));
        var (own, there) = (Describe(seen?.Members ?? []), Describe(members ?? []));
        Forbid("limbo", seen != null && room?.FindSeat(person.Name) == null, Patience, $"has no seat in {seen?.Name}");
        Forbid("view", own != there, Patience, $"sees {own}, and there are {there}");
        var (paid, end) = _open.FindLast(open => open.Match.Players.Contains(person.Name));
        bool isLost = Now < end && !person.IsAway && seen?.Name != paid.Room;
        Forbid("owed", isLost, ToFindBack, $"has paid for {paid?.Room}, and is in {seen?.Name ?? "no room"}");
    }

    /// <summary>Who wants to play, and has others for it, does so after a while.</summary>
    void CheckWaiting()
    {
        bool IsReady(Ticket ticket) =>
            ticket is { IsPlaying: true, IsLast: false, IsResident: false }
            && Now > _slowUntil + _slowness
            && !People.Exists(person => (person.IsPoor || person.IsAway) && ticket.UserIds.Contains(person.Name));
        var tables = Rooms
            .Server.Rooms.Select(room => room.Ask((HomeLobby home) => home.FindTicket()))
            .OfType<Ticket>()
            .Where(ticket => Measure(ticket.Home, IsReady(ticket)) > (_plan.Spoilers > 0 ? 120_000 : 60_000))
            .GroupBy(ticket => ticket.Game)
            .SelectMany(game => Seating.Arrange(game, [], game.Key.Fewest, game.Key.Most));
        if (tables.FirstOrDefault(table => Seating.Count(table) >= table[0].Game.Fewest) is { } table)
            throw new EveningFault("waits", $"{string.Join(", ", table.SelectMany(ticket => ticket.UserIds))} don't play");
    }

    sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;
    }
}

/// <summary>Something that must not happen.</summary>
sealed class EveningFault(string kind, string what) : Exception($"{kind}: {what}")
{
    public string Kind => kind;
}
