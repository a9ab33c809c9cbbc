namespace Mercavia.Services;

/// <summary>How far a table has come.</summary>
enum TableStage
{
    /// <summary>Too few wait there.</summary>
    Waiting,

    /// <summary>Enough are there, and the service counts down.</summary>
    Counting,

    /// <summary>The backend takes the stakes, and nobody comes or goes.</summary>
    Staking,
}

/// <summary>Who would play together, and their count. It's no room: everybody waits at home, and his lobby shows him the others.</summary>
sealed class SeatedTable
{
    // Where each ticket's players sit, and since when.
    Dictionary<Room, (int Place, long Since)> _seats = [];

    // When its present count has begun.
    long _countingSince;

    /// <summary>In the order of the line.</summary>
    public IReadOnlyList<Ticket> Tickets { get; private set; } = [];

    public TableStage Stage { get; private set; }

    /// <summary>Which match, and who can't pay for it; null before the stakes are taken.</summary>
    public (NotedMatch Match, Task<IReadOnlyList<string>> Missing)? Stakes { get; private set; }

    /// <summary>
    /// When the match begins, as in <see cref="RoomClock.Now"/>; null while nobody counts. Who has come sees first with whom he'll play, but nobody waits for
    /// residents. When nobody else can come that's enough.
    /// </summary>
    public long? End
    {
        get
        {
            if (Stage == TableStage.Waiting)
                return null;
            var people = Tickets.Where(static ticket => !ticket.IsResident).ToList();
            var (fewest, first) = (Tickets[0].Game.Fewest, people.Min(static ticket => ticket.CountedSince)!.Value);
            // Only residents take the places of those who have left, and may be back in a moment.
            bool isLeft = _countingSince > first && CountPeople() < fewest;
            long due = Math.Max(
                Math.Min((isLeft ? _countingSince : first) + Times.Count, people.Min(static ticket => ticket.Due)!.Value),
                people.Max(ticket => Math.Max(SinceOf(ticket), ticket.CountedSince!.Value)) + Times.ShortCount
            );
            bool isFull = Seating.Count(Tickets) == MatchProtocol.MostPlayers && fewest < MatchProtocol.MostPlayers;
            return isFull && !isLeft ? Math.Min(due, Tickets.Max(SinceOf) + Times.ShortCount) : due;
        }
    }

    int CountPeople() => Seating.Count(Tickets.Where(static ticket => !ticket.IsResident));

    // Who has left and come back in a moment is new here.
    long SinceOf(Ticket ticket) => Math.Max(_seats[ticket.Home].Since, ticket.Since);

    /// <summary>Somebody should play by now.</summary>
    bool IsOver(long now) => Tickets.Any(ticket => now >= ticket.Due);

    /// <summary>On whom the others count. When somebody should play by now, that's nobody who could still leave him and come anew.</summary>
    public IReadOnlyList<Ticket> FindCore(long now) =>
        IsOver(now) ? [.. Tickets.Where(ticket => ticket.IsResident || now >= ticket.Due)] : Tickets;

    public FormerTable Describe(long now) => new(Tickets, FindCore(now), IsOver(now));

    /// <summary>These sit here now.</summary>
    public void Seat(IReadOnlyList<Ticket> tickets, long now)
    {
        int fewest = tickets[0].Game.Fewest;
        bool hadPeople = CountPeople() >= fewest;
        Tickets = tickets;
        var seats = _seats.Where(seat => tickets.Any(ticket => ticket.Home == seat.Key)).ToDictionary();
        foreach (var ticket in tickets.Where(ticket => !seats.ContainsKey(ticket.Home)))
        {
            int count = ticket.Players.Count;
            bool IsFree(int place) =>
                tickets.All(other =>
                    !seats.TryGetValue(other.Home, out var taken)
                    || taken.Place >= place + count
                    || taken.Place + other.Players.Count <= place
                );
            seats[ticket.Home] = (Enumerable.Range(0, MatchProtocol.MostPlayers).First(place => place % count == 0 && IsFree(place)), now);
        }
        _seats = seats;
        if (Seating.Count(tickets) < fewest)
        {
            Stage = TableStage.Waiting;
            return;
        }
        // Of those who have left somebody may come back.
        if (Stage == TableStage.Waiting || hadPeople && CountPeople() < fewest)
            (Stage, _countingSince) = (TableStage.Counting, now);
        foreach (var ticket in tickets)
            ticket.CountedSince ??= now;
    }

    /// <summary>Where everybody sits.</summary>
    public Dictionary<SeatedPlayer, int> Places =>
        Tickets
            .SelectMany(ticket => ticket.Players.Select((player, i) => KeyValuePair.Create(player, _seats[ticket.Home].Place + i)))
            .ToDictionary();

    /// <summary>The count is over.</summary>
    public void Stake(NotedMatch match, Task<IReadOnlyList<string>> missing)
    {
        Stakes = (match, missing);
        Stage = TableStage.Staking;
    }

    /// <summary>Nobody has paid, as some couldn't.</summary>
    public void GoOn()
    {
        Stakes = null;
        Stage = TableStage.Counting;
    }
}
