using Mercavia.Services;

namespace Mercavia.Benchmarks;

using Room = Services.Room;

/// <summary>How a changed client keeps people from playing: at some moments he does something, again and again.</summary>
sealed class EveningPlot(Evening evening, EveningSpoiler he)
{
    /// <summary>What he does. He opens a table for whatever can be played, too.</summary>
    static readonly Dictionary<string, Action<EveningPlot>> Tricks = new()
    {
        ["sit"] = static plot => plot.SitDown(),
        ["agree"] = static plot => plot.Agree(),
        ["refuse"] = static plot => plot.Say(new Agree(false, int.MaxValue)),
        ["leave"] = static plot => plot.Leave(),
        ["avoid"] = static plot => plot.Avoid(plot.Users),
        ["choose"] = static plot => plot.Avoid(Residents.All.Select(static resident => resident.Id)),
        ["welcome"] = static plot => plot.Avoid([]),
        ["change"] = static plot => plot.ChangeTable(),
        ["cut"] = static plot => plot.He.Leave(hasHungUp: false),
        ["return"] = static plot => plot.He.Return(plot._home),
        ["spend"] = static plot => plot._matches = 0,
    };

    /// <summary>When: as long as he, or else the others, see that. With the milliseconds after which he does it at the latest.</summary>
    static readonly Dictionary<string, int> Moments = new()
    {
        ["always"] = 60_000,
        ["waiting"] = 20_000,
        ["counting"] = Times.Count,
        ["ending"] = Times.Grace,
    };

    // By what he does: when, after how long, and when he has done it last.
    readonly Dictionary<string, (string Moment, int Delay, long Last)> _habits = new()
    {
        ["sit"] = ("always", 1000, 0),
        ["agree"] = ("always", 1000, 0),
    };

    string _moment = "",
        _home = "",
        _avoided = "";
    long _since;

    // For which he has chips.
    int _matches = 2;

    EveningSpoiler He => he;

    IReadOnlyList<string> Users => evening.Users;

    IEnumerable<string> People => evening.People.Select(static person => person.Name);

    IEnumerable<Room> Lobbies => evening.Rooms.Server.Rooms.Where(static room => room.Phase is HomeLobby);

    /// <summary>Where somebody waits whom he keeps from playing.</summary>
    Room? Victim => Lobbies.FirstOrDefault(room => room.Seats.Exists(seat => People.Contains(seat.UserId)));

    public bool IsPoor => _matches <= 0;

    public void OnPaid() => _matches--;

    /// <summary>Somebody takes to something.</summary>
    public static EveningAct Draw(Random random, int time, int who)
    {
        string trick = random.GetItems([.. Tricks.Keys, .. Tricks.Keys, .. EveningTable.All.Keys], 1)[0];
        var (moment, most) = random.GetItems([.. Moments], 1)[0];
        // Mostly soon.
        return new(time, who, $"{trick}@{moment}", 100 * random.Next(1 + random.Next(most / 100)));
    }

    /// <summary>From now on he does it then, and no more at another moment.</summary>
    /// <param name="what">As <see cref="Draw"/> has it.</param>
    public void Add(string what, int delay)
    {
        string[] parts = what.Split('@');
        _habits[parts[0]] = (parts[1], delay, evening.Now);
    }

    public void Step()
    {
        // Whoever plays keeps nobody from it.
        if (he.Room?.Match != null)
            Leave();
        string moment = (he.Room ?? Victim)?.Phase.DescribeTable().GetValueOrDefault(MatchProtocol.Countdown) switch
        {
            0 => "ending",
            int => "counting",
            _ => "waiting",
        };
        if (moment != _moment)
            (_moment, _since) = (moment, evening.Now);
        foreach (var (what, (when, delay, last)) in _habits.ToList())
        {
            if (when != "always" && when != moment || evening.Now < Math.Max(last, when == moment ? _since : 0) + delay)
                continue;
            _habits[what] = (when, delay, evening.Now);
            if (Tricks.TryGetValue(what, out var trick))
                trick(this);
            else if (he.Room == null)
                Open(EveningTable.All[what]);
        }
    }

    void Say(RoomMessage message) => he.Say(message);

    void Leave() => Say(new LeaveRoom(false));

    void SitDown()
    {
        if (he.Room != null || Victim is not { } victim)
            return;
        // Nobody knows the number of others' friends.
        if (victim.Table.IsForFriends)
            Open(EveningTable.All["pair"]);
        else
            Say(new JoinRoom(victim.Name));
        Introduce();
    }

    void Open(EveningTable table)
    {
        // His friend may wait for him.
        if (
            table.IsForFriends
            && Lobbies.FirstOrDefault(room => room.Seats is [{ IsResident: false } host] && !People.Contains(host.UserId)) is { } own
        )
            Say(new JoinRoom(own.Name));
        else
            Say(new CreateRoom(evening.Name(table), "", table.Options));
        Introduce();
    }

    void Introduce()
    {
        _home = he.Room?.Name ?? _home;
        WriteName();
        Say(new SendEvent(MatchProtocol.Card, "x", EventReceivers.All, false, 0));
        Agree();
    }

    void Agree()
    {
        if (he.Room?.FindSeat(he.Name) is { HasAgreed: false })
            Say(new Agree(true, int.MaxValue));
    }

    void Avoid(IEnumerable<string> users)
    {
        _avoided = string.Join(' ', users);
        WriteName();
    }

    void WriteName() => Write(new() { [MatchProtocol.Members] = he.Name, [MatchProtocol.Avoided] = _avoided });

    /// <summary>He wants to play for something else, and thinks better of it.</summary>
    void ChangeTable()
    {
        if (he.Room?.Phase.DescribeTable().GetValueOrDefault("C2") is not string mode)
            return;
        Write(new() { ["C2"] = "0.60.0.0.700" });
        Write(new() { ["C2"] = mode });
        Agree();
    }

    void Write(Dictionary<string, object?> word) => Say(new ChangeRoom(word));
}
