/*
 * Simulates a month of matches against an in-process backend and compares what people won with
 * what the statistics recorded. PlayMonth takes the days in turn: it sets the shared clock, signs
 * in a client, and PlayDay lets the cheat and then the people play before EndDay collects the
 * prizes. Do carries work into the backend by way of the static _work, and there Play sorts those
 * present into cups, leagues and tables. These end in PlayOut, which draws a result, and Match,
 * which books it. The order of draws from the one _random matters, as do the clock's settings
 * before the calls.
 */
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>People who play for a month, each by his own skill and diligence, and among them one with many accounts.</summary>
sealed class RanksClub
{
    /// <summary>So long a match takes them, with the search for it.</summary>
    static readonly TimeSpan Slot = TimeSpan.FromMinutes(20);

    /// <summary>
    /// The length of January, where Start lies, so the last day's end is also the month's end and
    /// the monthly lists close with it.
    /// </summary>
    const int Days = 31;

    static readonly DateTimeOffset Start = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Hands a delegate to the static Work, since a function's argument travels as JSON. It is kept
    /// per thread, so the backend has to run the function on the thread that called Do; on another
    /// one this would be null.
    /// </summary>
    [ThreadStatic]
    static Action<BackendCall>? _work;

    readonly Random _random;
    readonly BackendService _service;
    readonly SetClock _clock = new();
    readonly List<Person> _people = [];
    readonly RanksCheat _cheat;
    readonly RanksFigures _figures;
    ChipClient _client = null!;

    public RanksClub(int people, int accounts, bool isLadder, int seed)
    {
        // Traits, wishes and results are drawn from here in turn, so one draw more or less changes
        // what comes after it, even with the same seed.
        _random = new Random(seed);
        _service = new BackendService(time: _clock, log: Console.Error.WriteLine);
        _figures = new RanksFigures(people, accounts);
        _cheat = new RanksCheat(accounts, isLadder);
        // A fifth comes in the course of the month.
        for (int i = 0; i < people; i++)
        {
            // Next(25) can give 0 too, which means present from the start. So 1/5 × 24/25, about
            // 19 percent, come later, on days 1 to 24.
            int joined = _random.Next(5) == 0 ? _random.Next(25) : 0;
            _people.Add(
                new(
                    $"{i:X16}",
                    joined,
                    Normal() * .6 - (joined > 0 ? .4 : 0),
                    -Math.Log(1 - _random.NextDouble()) * 3,
                    20 + Normal() * (people < 50 ? .7 : 1.5)
                )
            );
        }
    }

    /// <summary>
    /// Can run once for an object: the service is disposed at the end, and the figures go on adding
    /// up.
    /// </summary>
    public RanksFigures PlayMonth()
    {
        for (int day = 0; day < Days; day++)
        {
            _clock.Now = Start.AddDays(day);
            // Do needs this client, so it has to be there before PlayDay. It signs in after the
            // clock is set, and so at the new day's time.
            _client = new ChipClient(_service, 0);
            _service.RunDueWork();
            PlayDay(day);
        }
        _service.Dispose();
        return _figures;
    }

    void PlayDay(int day)
    {
        var date = _clock.Now;
        Do(call =>
        {
            // Those of day 0 get 2000 chips and a log-normal sum with a median of 20,000 beside
            // the start set; later ones get the start set alone.
            foreach (var person in _people.Where(person => person.Joined == day))
                Join(call, person.Id, person.Joined == 0 ? (int)(20_000 * Math.Exp(Normal())) + 2000 : 0);
            if (day == 0)
                _cheat.Join(call);
        });
        // The cheat's three sessions, at 0:01, 8:01 and 16:01, are run before the people's slots,
        // whatever hour those have.
        foreach (int hour in new[] { 0, 8, 16 })
        {
            _clock.Now = date.AddHours(hour).AddMinutes(1);
            Do(call => _cheat.Play(call, isEvening: hour == 16));
        }
        // Three slots make an hour, so Hour 20.5 begins at slot 61, and a Diligence of 3.2 gives 4
        // matches; 12 are the limit. ToList fixes who plays today: without it the .7 would be
        // drawn anew whenever the list is read.
        var playing = _people
            .Where(person => person.Joined <= day && _random.NextDouble() < .7)
            .Select(person => (person, Begin: (int)(person.Hour * 3), Count: Math.Min(12, (int)Math.Ceiling(person.Diligence))))
            .ToList();
        for (int slot = 0; slot < 71; slot++)
        {
            // The end is exclusive: Begin 60 and Count 3 mean slots 60, 61 and 62, at 20:00, 20:20
            // and 20:40. Whoever begins late loses what lies beyond slot 70, at 23:20.
            var there = playing.FindAll(each => each.Begin <= slot && slot < each.Begin + each.Count).ConvertAll(each => each.person);
            if (there.Count == 0)
                continue;
            _clock.Now = date + Slot * slot;
            Do(call => Play(call, there));
        }
        // Five minutes before midnight the day's and month's values can still be read as current
        // ones; after it, Get would ask for the new period.
        _clock.Now = date.AddDays(1).AddMinutes(-5);
        Do(call =>
        {
            if (day == Days - 1)
                _cheat.GatherChips(call);
            foreach (var person in _people.Where(person => person.Best > 0))
            {
                _figures.Day.Add(person.Best, call.Statistics.Get(person.Id, "Daily"));
                // Best is a day's maximum, so it starts from 0 again; 0 also keeps those without a
                // staked result out of tomorrow's comparison.
                person.Best = 0;
            }
            if (day == Days - 1)
                foreach (var person in _people)
                    if (call.Statistics.Get(person.Id, "MonthlyGamesPlayed") >= 5)
                        _figures.Month.Add(
                            call.Inventory.Balance(person.Id, Currencies.Chips),
                            call.Statistics.Get(person.Id, "MonthlyChips")
                        );
        });
        _clock.Now = date.AddDays(1).AddMinutes(1);
        EndDay();
    }

    /// <summary>The prizes have come.</summary>
    void EndDay()
    {
        // Runs the due work at 0:01:00, 0:01:20 and 0:01:40, and leaves the clock at 0:02.
        // TakePrizes looks one hour back to see which lists have ended, so it must come soon after
        // midnight.
        for (int i = 0; i < 3; i++, _clock.Now = _clock.Now.AddSeconds(20))
            _service.RunDueWork();
        Do(call => _figures.TakePrizes(call, _cheat));
    }

    void Play(BackendCall call, List<Person> there)
    {
        var left = new Queue<Person>(there.OrderBy(_ => _random.Next()));
        var cups = new List<Person>();
        var leagues = new List<Person>();
        var tables = new List<Person>();
        // Where few are there, they play the same.
        int common = there.Count <= 6 ? _random.Next(6) : -1;
        foreach (var person in left)
        {
            bool hasTicket = new TournamentWeek(call.Calendar, call.Now).IsOn(call.Now);
            if (hasTicket)
            {
                Tournaments.IssueTicket(call, person.Id);
                hasTicket = call.Inventory.Balance(person.Id, Currencies.TournamentTickets) > 0;
            }
            // Of six wishes, 0 and 1 mean a cup, 2 and 3 a league, 4 and 5 a table. Without a
            // ticket 0 and 1 fall through to the leagues, so even a common wish can part the
            // group.
            int wish = common < 0 ? _random.Next(6) : common;
            (
                wish < 2 && hasTicket ? cups
                : wish < 4 ? leagues
                : tables
            ).Add(person);
        }
        foreach (var four in cups.Chunk(4))
            PlayCup(call, four);
        while (leagues.Count > 0)
        {
            var person = leagues[0];
            leagues.RemoveAt(0);
            // The first rival left who isn't excluded is taken. If there is none, other is null,
            // the Remove below does nothing, and a resident takes the second seat.
            var other = leagues.Find(other => !IsApart(call, person, other));
            if (leagues.Count > 0)
                _figures.Wishes++;
            if (leagues.Count > 0 && other == null)
                _figures.Apart++;
            leagues.Remove(other!);
            PlayLeague(call, person, other);
        }
        // The size, 2 to 4, is drawn once for this slot's tables. One person left over still gets
        // a table, as PlayTable asks for at least two seats.
        foreach (var table in tables.Chunk(_random.Next(2, 5)))
            PlayTable(call, table);
    }

    static int Purse(BackendCall call, Person person) => call.Inventory.Balance(person.Id, Currencies.Chips);

    /// <summary>Where people like to play: the stake isn't much of what they have.</summary>
    static int FindBet(BackendCall call, params Person?[] people)
    {
        // The poorest decides, and a missing rival is skipped. At least one person is needed, as
        // Min throws on an empty sequence.
        int least = people.OfType<Person>().Min(person => Purse(call, person));
        // Takes the last bet in the order of All that is at most a tenth of the purse: 30,000
        // chips allow up to 3000. If none fits, it is 250 for whoever can pay that, else 0, on
        // which callers don't play.
        return LeagueDefinition.All.Values.Select(league => league.Bet).LastOrDefault(bet => bet * 10 <= least, least >= 250 ? 250 : 0);
    }

    static bool IsApart(BackendCall call, Person person, Person other) =>
        Leagues.Find(FindBet(call, person, other)) is { } league
        && BackendJson
            .Read<List<LeagueExcludedPlayersData>>(LeagueRivals.FindData(call, person.Id, "LeaguesExcludedPlayers")!)
            .Exists(list => list.LeagueId == league && list.ExcludedPlayers.Contains(other.Id));

    void PlayLeague(BackendCall call, Person person, Person? other)
    {
        int bet = FindBet(call, person, other);
        if (bet == 0)
            return;
        string rating = LeagueDefinition.All[Leagues.Find(bet)!].Leaderboards[0];
        var people = other == null ? [person] : new[] { person, other };
        // Read before the match, because the gain is the difference to the value afterwards. A win
        // should raise the rating by the bet, and the two are compared below; a resident's win
        // isn't counted.
        var before = people.Select(each => call.Statistics.Get(each.Id, rating)).ToList();
        if (
            PlayOut(call, bet, people, 2, isLeague: true) is not { } winner
            || people.FirstOrDefault(each => each.Id == winner) is not { } won
        )
            return;
        _figures.League.Add(bet, call.Statistics.Get(winner, rating) - before[Array.IndexOf(people, won)]);
    }

    void PlayCup(BackendCall call, Person[] people)
    {
        var before = people.Select(each => call.Statistics.Get(each.Id, Tournaments.Points)).ToList();
        var order = new List<string>();
        // Stake 0 is what makes Match book a tournament. PlayOut fills order with residents too,
        // so a person's index there is his true place among four.
        if (PlayOut(call, 0, people, 4, order: order) == null)
            return;
        bool isDouble = new TournamentWeek(call.Calendar, call.Now).IsDouble(call.Now);
        foreach (var (i, person) in people.Index())
            if (order.IndexOf(person.Id) is var place and >= 0)
                _figures.Cups.Add(
                    Content.Get<Cups>("Cups").Four[place] * (isDouble ? 2 : 1),
                    call.Statistics.Get(person.Id, Tournaments.Points) - before[i]
                );
    }

    void PlayTable(BackendCall call, Person[] people)
    {
        if (FindBet(call, people) is var bet and > 0)
            PlayOut(call, bet, people, Math.Max(2, people.Length));
    }

    /// <summary>Residents take the seats that are left. Gives the winner's account; null when nothing came of it.</summary>
    string? PlayOut(BackendCall call, int stake, Person[] people, int seats, bool isLeague = false, List<string>? order = null)
    {
        // Residents join with skill 0. In the draw below the smallest value wins, and a lead of 1
        // in skill wins with e^1.1 / (1 + e^1.1) = 3.00 / 4.00, about 0.75.
        var skills = people.ToDictionary(person => person.Id, person => person.Skill);
        var book = new ResidentBook(call);
        while (skills.Count < seats)
            if (book.Send(skills.Keys) is { } resident)
                skills.Add(resident.Id, 0);
            else
                return null;
        // Who is better by one wins three of four against him.
        string[] places =
        [
            .. skills.OrderBy(each => -Math.Log(1 - _random.NextDouble()) / Math.Exp(each.Value * 1.1)).Select(each => each.Key),
        ];
        // As matches of bots do: see "matches".
        double length = Normal();
        // The median is 35 rounds; a draw of 1 gives 52, one of -1 gives 20.
        int rounds = Math.Max(5, (int)(35 * Math.Exp(length * (length > 0 ? .4 : .55))));
        // One of thirty rivals goes at once.
        bool hasFled = seats == 2 && _random.Next(30) == 0;
        if (hasFled)
            rounds = 1;
        // With 35 rounds two players reach about 3.9 million and more players 7.5 million. For the
        // latter, 240,000 a round is the lower limit up to 30 rounds.
        double most = seats == 2 ? 1.9e6 + 57_000 * rounds : Math.Min(240_000 * rounds, 5.5e6 + 57_000 * rounds);
        // Goes by place like places: the winner gets about the full sum, the others about 10, 5
        // and 3.3 percent of it.
        long[] scores = [.. places.Select((_, place) => (long)(most * (1 + Normal() * .12) * (place == 0 ? 1 : .1 / place)))];
        if (!Match(call, stake, places, rounds, scores, isLeague, hasFled))
            return null;
        foreach (string resident in places.Where(id => Residents.Find(id) != null))
            call.Database.Run($"update resident set until = 0 where account = {resident}");
        foreach (var (place, id) in places.Index())
            if (stake > 0 && !(hasFled && place > 0) && people.FirstOrDefault(person => person.Id == id) is { } person)
                person.Best = Math.Max(person.Best, scores[place]);
        order?.AddRange(places);
        return places[0];
    }

    /// <summary>A match with a price from its stakes to its end, in the order of its result. False when somebody couldn't pay.</summary>
    public static bool Match(
        BackendCall call,
        int stake,
        string[] places,
        int rounds,
        long[] scores,
        bool isLeague = false,
        bool hasFled = false
    )
    {
        var match = new NotedMatch(Guid.NewGuid().ToString("N"), "room", places, stake, IsTournament: stake == 0, IsLeague: isLeague);
        var book = new MatchBook(call);
        // Whatever Open returns here stops the match before it is closed, and PlayOut then records
        // nothing.
        if (book.Open(match).Count > 0)
            return false;
        book.Close(
            match.Id,
            new(
                "Line",
                [
                    .. places.Select(
                        (id, place) =>
                            new MatchPlayer(
                                id,
                                $"{place}",
                                place == 0,
                                false,
                                hasFled && place > 0,
                                scores[place],
                                0,
                                HasPlayed: !hasFled || place == 0
                            )
                            {
                                WasThere = !hasFled || place == 0,
                            }
                    ),
                ],
                Turns: rounds,
                IsDeserted: hasFled
            )
        );
        return true;
    }

    /// <param name="chips">What he has beside what new players get; 0 for who is one.</param>
    public static void Join(BackendCall call, string id, int chips = 0)
    {
        call.Database.Run($"insert into account (id, entity, name, created) values ({id}, {id}, {id}, {call.Now})");
        call.Inventory.Grant(id, call.Settings.StartSet, "start");
        call.Inventory.Grant(id, new Dictionary<string, int> { [Currencies.Chips] = chips }, "earlier");
    }

    /// <summary>
    /// Waits for the answer, so the work is done on return; a failure in the backend comes out as
    /// an exception from Call.
    /// </summary>
    void Do(Action<BackendCall> work)
    {
        _work = work;
        _client.Call<object>("bench.ranks");
    }

    [CloudFunction("bench.ranks")]
    static void Work(BackendCall call) => _work!(call);

    /// <summary>
    /// Box and Muller's method, with two draws a call. 1 - NextDouble() lies above 0, so the
    /// logarithm stays finite.
    /// </summary>
    double Normal() => Math.Sqrt(-2 * Math.Log(1 - _random.NextDouble())) * Math.Cos(2 * Math.PI * _random.NextDouble());

    /// <param name="Joined">Day of the month; 0 for who was there before.</param>
    /// <param name="Diligence">Matches in an evening.</param>
    /// <param name="Hour">When he begins.</param>
    sealed record Person(string Id, int Joined, double Skill, double Diligence, double Hour)
    {
        /// <summary>The greatest fortune that the day's results have shown him.</summary>
        public long Best { get; set; }
    }

    /// <summary>
    /// Stands still until Now is set, so matches of one slot share their time. Timers and
    /// timestamps of TimeProvider aren't overridden and follow the real clock.
    /// </summary>
    sealed class SetClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = Start;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
