namespace Mercavia.Services;

/// <summary>
/// All who wait for a match for chips. Their lobbies tell what they want; it seats them (<see cref="Seating"/>), counts, has their stakes taken, and opens the
/// match. One thread at a time calls it.
/// </summary>
/// <param name="begin">As in <see cref="RoomCounsel.Begin"/>, until somebody can tell.</param>
/// <param name="open">Opens the room of a match for those who want what a ticket says.</param>
sealed class Hall(RoomClock clock, Func<NotedMatch, Task<IReadOnlyList<string>>> begin, Func<Ticket, NotedMatch, Room> open)
{
    readonly Dictionary<Room, Ticket> _tickets = [];
    readonly Dictionary<WantedGame, List<SeatedTable>> _tables = [];
    readonly HashSet<WantedGame> _changed = [];

    /// <summary>Something may have changed there.</summary>
    /// <returns>What it wants now.</returns>
    public Ticket? Look(Room room)
    {
        if (_tickets.Remove(room, out var before))
            _changed.Add(before.Game);
        if (room.Ask((HomeLobby home) => home.FindTicket()) is not { } ticket)
            return null;
        _changed.Add(ticket.Game);
        if (before != null && ticket.Continues(before))
            ticket.CountedSince = before.CountedSince;
        return _tickets[room] = ticket;
    }

    public void Update()
    {
        foreach (var game in _changed.ToList())
        {
            // First: should it fail, the others go on.
            _changed.Remove(game);
            Seat(game);
        }
        foreach (var (game, tables) in _tables.ToList())
        foreach (var table in tables.ToList())
            if (table.Stakes is { Missing.IsCompleted: true })
            {
                var left = Begin(game, table)
                    .Select(ticket => Look(ticket.Home))
                    .OfType<Ticket>()
                    .Where(ticket => ticket.IsPlaying && ticket.Game == game);
                // They have waited for long enough, and play without anybody new. Who couldn't pay and is ready again counts as that, too.
                if (Arrange(game, left, [table]).MaxBy(Seating.Count) is not { } again)
                {
                    tables.Remove(table);
                    continue;
                }
                Seat(table, again);
                if (table.Stage == TableStage.Counting)
                    TakeStakes(table);
            }
            else if (HasCounted(table))
                EndCount(game, table);
    }

    /// <summary>Before the end of this process: whoever has paid plays.</summary>
    /// <param name="patience">For all stakes that are being taken.</param>
    public void Close(TimeSpan patience)
    {
        var staking = _tables
            .SelectMany(game => game.Value.Where(table => table.Stakes != null).Select(table => (Game: game.Key, Table: table)))
            .ToList();
        Task.WaitAll([.. staking.Select(each => each.Table.Stakes!.Value.Missing)], patience);
        foreach (var (game, table) in staking.Where(each => each.Table.Stakes!.Value.Missing.IsCompleted))
            Begin(game, table);
    }

    /// <summary>Seats all anew who wait for the same, and shows each with whom he sits.</summary>
    void Seat(WantedGame game)
    {
        var former = _tables.GetValueOrDefault(game) ?? [];
        var staking = former.FindAll(table => table.Stage == TableStage.Staking);
        former = [.. former.Except(staking)];
        // Who may have paid for a match waits until that is certain, also at another device.
        var paying = _tables
            .Values.SelectMany(static tables => tables)
            .Select(static table => table.Stakes?.Match.Players ?? [])
            .SelectMany(static users => users)
            .ToHashSet();
        var waiting = _tickets.Values.Where(ticket => ticket.Game == game && !paying.Overlaps(ticket.UserIds));
        var (playing, reading) = (waiting.Where(ticket => ticket.IsPlaying).ToList(), waiting.Where(ticket => !ticket.IsPlaying).ToList());
        var before = former.SelectMany(table => table.Tickets.Select(ticket => (ticket.Home, table))).ToDictionary();
        List<SeatedTable> tables = [];
        foreach (var tickets in Arrange(game, playing, former))
        {
            var table = tickets.Select(ticket => before.GetValueOrDefault(ticket.Home)).FirstOrDefault(table => table != null);
            if (table == null || tables.Contains(table))
                table = new SeatedTable();
            tables.Add(table);
            // Tickets are made anew whenever something changes at home.
            if (tickets.SequenceEqual(table.Tickets))
                continue;
            Seat(table, tickets);
        }
        foreach (var reader in reading)
            reader.Home.Do((HomeLobby home) => home.Show(FindView(reader, tables), end: null, isFirst: false));
        tables.AddRange(staking);
        _tables[game] = tables;
        if (tables.Count == 0)
            _tables.Remove(game);
    }

    IReadOnlyList<IReadOnlyList<Ticket>> Arrange(WantedGame game, IEnumerable<Ticket> tickets, IEnumerable<SeatedTable> former) =>
        Seating.Arrange(tickets, [.. former.Select(table => table.Describe(clock.Now))], game.Fewest, game.Most);

    void Seat(SeatedTable table, IReadOnlyList<Ticket> tickets)
    {
        table.Seat(tickets, clock.Now);
        foreach (var ticket in tickets)
            ticket.Home.Do((HomeLobby home) => home.Show(table.Places, table.End, isFirst: ticket == tickets[0]));
    }

    /// <summary>Who has come by somebody's number sees who sits there, if there's a seat for him.</summary>
    static Dictionary<SeatedPlayer, int> FindView(Ticket reader, List<SeatedTable> tables)
    {
        var table = tables.Find(table => table.Tickets.Any(ticket => ticket.Home == reader.With));
        var places = table?.Places ?? [];
        if (places.Count + reader.Players.Count > reader.Game.Most || reader.Players.Count > 1)
            places = [];
        for (int i = 0; i < reader.Players.Count; i++)
            places[reader.Players[i]] = Enumerable.Range(0, MatchProtocol.MostPlayers).First(place => !places.ContainsValue(place));
        return places;
    }

    bool HasCounted(SeatedTable table) => table.Stage == TableStage.Counting && clock.Now >= table.End + Times.Grace;

    void EndCount(WantedGame game, SeatedTable table)
    {
        // Who isn't there any more has let the others down.
        foreach (var ticket in table.Tickets.Where(ticket => !ticket.Home.Ask((HomeLobby home) => home.EndCount())))
            Look(ticket.Home);
        if (_changed.Remove(game))
            Seat(game);
        // The others may count on.
        if (HasCounted(table) && _tables.GetValueOrDefault(game, []).Contains(table))
            TakeStakes(table);
    }

    void TakeStakes(SeatedTable table)
    {
        var tickets = table.Tickets;
        var terms = tickets[0].Terms.Properties;
        var match = new NotedMatch(
            Guid.NewGuid().ToString("N"),
            MatchProtocol.CreateName(tickets[0].Home.Name),
            [.. table.Places.OrderBy(place => place.Value).Select(place => place.Key.UserId)],
            MatchProtocol.StakeOf(terms)
        )
        {
            IsTournament = MatchProtocol.IsTournament(terms),
            IsLeague = MatchProtocol.IsLeague(terms),
            HasPartners = MatchProtocol.HasPartners(terms),
            Region = tickets[0].Home.Region,
            // The store asks on a thread of its own.
            FindGone = () =>
                [.. tickets.SelectMany(ticket => ticket.Home.Ask((HomeLobby home) => home.FindGone(ticket)) ?? ticket.UserIds)],
        };
        table.Stake(match, begin(match));
    }

    /// <summary>The stakes are taken, of all or of none. Gives who still waits for the match, as others couldn't pay.</summary>
    IReadOnlyList<Ticket> Begin(WantedGame game, SeatedTable table)
    {
        var (match, answer) = table.Stakes!.Value;
        var (tickets, missing) = (table.Tickets, answer.Result);
        // Who reads what is played there sees who still waits, and who hasn't paid can sit down elsewhere.
        _changed.Add(game);
        _changed.UnionWith(
            _tickets.Values.Where(ticket => match.Players.Intersect(ticket.UserIds).Any()).Select(static ticket => ticket.Game)
        );
        try
        {
            if (missing.Count == 0)
            {
                _tables[game].Remove(table);
                foreach (var ticket in tickets)
                    _tickets.Remove(ticket.Home);
                LiveMatch.Begin(open(tickets[0], match), match, tickets, table.Places);
                return [];
            }
            var leaving = tickets.Where(ticket => ticket.UserIds.Intersect(missing).Any()).ToList();
            foreach (var ticket in leaving)
            {
                ticket.Home.Do((HomeLobby home) => home.PartFrom(missing));
                Look(ticket.Home);
            }
            table.GoOn();
            return [.. tickets.Except(leaving)];
        }
        finally
        {
            // Whatever has gone wrong, they can leave.
            foreach (var ticket in tickets)
                ticket.Home.Release();
        }
    }

    /// <summary>Tables where people wait, and hosts who lack a friend.</summary>
    public IReadOnlyList<WaitingRoom> FindWaiting()
    {
        WaitingRoom Describe(IReadOnlyList<Ticket> tickets, int missing, bool lacksFriend = false)
        {
            // To him they come.
            var host = tickets.Where(ticket => !ticket.IsResident).MinBy(ticket => ticket.Since)!;
            return new(
                host.Home.Region,
                host.Home.Version,
                host.Home.Listing,
                [
                    .. tickets
                        .SelectMany(ticket => ticket.Players)
                        .Select(player => new RoomMember(0, player.UserId, player.NickName, IsResident: player.IsResident)),
                ]
            )
            {
                Avoided = [.. tickets.SelectMany(ticket => ticket.Avoided)],
                Waited = (clock.Now - host.Since) / 1000.0,
                Missing = Math.Max(0, missing),
                LacksFriend = lacksFriend,
                IsLeft = missing > 0 && host.CountedSince != null,
            };
        }
        return
        [
            .. _tables
                .SelectMany(game => game.Value.Select(table => (Game: game.Key, Table: table)))
                .Where(each => each.Table.Stage != TableStage.Staking && each.Table.Tickets.Any(ticket => !ticket.IsResident))
                .Select(each => (each.Game, Core: each.Table.FindCore(clock.Now)))
                .Select(each => Describe(each.Core, each.Game.Fewest - Seating.Count(each.Core))),
            .. _tickets.Values.Where(ticket => ticket.LacksFriend).Select(ticket => Describe([ticket], missing: 1, lacksFriend: true)),
        ];
    }
}
