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
/// <param name="former">Where some of them sat before.</param>
sealed class SeatedTable(SeatedTable? former = null)
{
    Dictionary<Room, int> _places = [];

    // When the match would begin if nobody else came. With whoever comes next it goes on, for those who have stayed.
    long? _due = former?._due;

    // Since when nobody else can come for whom it would wait.
    long? _completeSince;

    /// <summary>In the order of the line.</summary>
    public IReadOnlyList<Ticket> Tickets { get; private set; } = [];

    /// <summary>On whom the others count: residents, and the first in line.</summary>
    public IReadOnlyList<Ticket> Core
    {
        get
        {
            int first = Tickets.Where(static ticket => !ticket.IsResident).Select(static ticket => ticket.Broken).DefaultIfEmpty().Min();
            return [.. Tickets.Where(ticket => ticket.IsResident || ticket.Broken == first)];
        }
    }

    public TableStage Stage { get; private set; }

    /// <summary>When the match begins, as in <see cref="RoomClock.Now"/>; null while nobody counts.</summary>
    public long? End =>
        Stage == TableStage.Waiting ? null
        : _completeSince is { } since ? Math.Min(_due!.Value, since + Times.ShortCount)
        : _due;

    /// <summary>When somebody last broke off its count, who may be back in a moment.</summary>
    public long LeftAt { get; private set; }

    /// <summary>Who of its people has waited longest, wherever he stands in line.</summary>
    public Ticket First => Tickets.Where(static ticket => !ticket.IsResident).MinBy(static ticket => ticket.Since)!;

    /// <summary>Which match, and who can't pay for it; null before the stakes are taken.</summary>
    public (NotedMatch Match, Task<IReadOnlyList<string>> Missing)? Stakes { get; private set; }

    /// <summary>These sit here now.</summary>
    public void Seat(IReadOnlyList<Ticket> tickets, long now)
    {
        int players = Seating.Count(tickets);
        int fewest = tickets[0].Game.Fewest;
        List<Ticket> stayed = [.. tickets.Where(ticket => Tickets.Any(former => former.Home == ticket.Home))];
        // Nobody waits for residents, nor again for who has broken counts off.
        bool isAnyNew = tickets.Except(stayed).Any(ticket => ticket is { IsResident: false, Broken: 0 });
        if (Stage == TableStage.Counting && players < fewest)
            LeftAt = now;
        Tickets = tickets;
        var places = _places.Where(place => tickets.Any(ticket => ticket.Home == place.Key)).ToDictionary();
        foreach (var ticket in tickets.Where(ticket => !places.ContainsKey(ticket.Home)))
        {
            int count = ticket.Players.Count;
            bool IsFree(int place) =>
                tickets.All(other =>
                    !places.TryGetValue(other.Home, out int taken) || taken >= place + count || taken + other.Players.Count <= place
                );
            places[ticket.Home] = Enumerable.Range(0, MatchProtocol.MostPlayers).First(place => place % count == 0 && IsFree(place));
        }
        _places = places;
        if (isAnyNew)
            _completeSince = null;
        _completeSince = players == MatchProtocol.MostPlayers && fewest < players ? _completeSince ?? now : null;
        if (players < fewest)
            Stage = TableStage.Waiting;
        // Who has just come sees with whom he'll play, and so does who gets another rival.
        else if (Stage != TableStage.Counting || isAnyNew || Seating.Count(stayed) < fewest)
        {
            _due = Math.Max(_due ?? now + Times.Count, now + Times.ShortCount);
            Stage = TableStage.Counting;
        }
    }

    /// <summary>Where everybody sits.</summary>
    public Dictionary<SeatedPlayer, int> Places => FindPlaces(Tickets);

    public Dictionary<SeatedPlayer, int> FindPlaces(IEnumerable<Ticket> tickets) =>
        tickets
            .SelectMany(ticket => ticket.Players.Select((player, i) => KeyValuePair.Create(player, _places[ticket.Home] + i)))
            .ToDictionary();

    /// <summary>The count is over.</summary>
    public void Stake(NotedMatch match, Task<IReadOnlyList<string>> missing)
    {
        Stakes = (match, missing);
        Stage = TableStage.Staking;
    }

    /// <summary>Nobody has paid, as some couldn't. The others have waited for long enough.</summary>
    public void GoOn(long now)
    {
        (Stakes, _due) = (null, now);
        Stage = TableStage.Counting;
    }
}
