using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>
/// Sends residents to people who wait for a match for chips and whom nobody else joins. Other people come first: while some are about, it waits
/// longer, and whoever comes later gets a resident's seat.
/// </summary>
/// <param name="count">How many may be away at the same time.</param>
public sealed class Visits(int count, ResidentRooms rooms, ResidentDesk desk, Action<string> log) : IDisposable
{
    /// <summary>Seconds after which one leaves a host with whom no match comes about, when others wait for company.</summary>
    const double Idleness = 45;

    /// <summary>Seconds after which a store is asked again that was out of reach, or had nobody for a table. Residents play on meanwhile.</summary>
    const double Respite = 5;

    /// <summary>Seconds between two of them.</summary>
    const double Gap = 1.5;

    /// <summary>Seconds that all tables together may take at a time. The others have their turn next time.</summary>
    const double Glance = .25;

    /// <summary>Seconds for which it holds with whom residents play: only matches that end change it.</summary>
    const double Certainty = 30;

    /// <summary>How often one comes back to a match that he lost.</summary>
    const int MostReturns = 5;

    /// <summary>How many matches one may leave to them at a time.</summary>
    const int MostDeserted = 1;

    /// <summary>How many times as fast as life matches end that nobody watches.</summary>
    const int Hurry = 20;

    /// <summary>In which the store hears who is away.</summary>
    static readonly TimeSpan Report = TimeSpan.FromMinutes(1);

    readonly List<Visit> _visits = [];
    readonly Dictionary<string, Patience> _waiting = [];
    readonly Dictionary<string, (bool MayPlay, double Until)> _answers = [];

    // The table whose turn is next, where there wasn't time for all.
    string? _next;
    readonly CancellationTokenSource _end = new();
    readonly Stopwatch _sinceReport = Stopwatch.StartNew();
    Thread? _thread;
    double _now,
        _looked;

    /// <summary>Lets those go on with their matches whom the end of an earlier process has torn from them.</summary>
    public void Return()
    {
        foreach (var table in rooms.FindTorn())
        foreach (var member in table.Members.Where(member => member is { IsResident: true, IsInactive: true }))
            if (Residents.Find(member.UserId) is { } guest)
                _visits.Add(Open(guest, table));
        desk.Keep(_visits.Select(visit => visit.Guest));
    }

    Visit Open(Resident guest, WaitingRoom table, int returns = 0) =>
        new(
            guest,
            table,
            rooms,
            new GameModeSettings(table.Room.Properties).BetValue,
            (stake, rivals, people) => Fill(guest, stake, rivals, people, new GameModeSettings(table.Room.Properties).ModeTwoWithTwo),
            log
        )
        {
            Returns = returns,
        };

    /// <summary>False when residents don't play for so much with these people.</summary>
    bool Fill(Resident guest, int stake, int residents, IEnumerable<string> people, bool hasPartners)
    {
        if (!desk.MayPlay(stake, residents, [.. people], hasPartners))
            return false;
        desk.Fill(guest, stake);
        return true;
    }

    /// <summary>Lets them live on a thread of their own.</summary>
    /// <param name="pace">How many times as fast as life the time of rooms goes by.</param>
    public void Start(int pace)
    {
        // Those who have come back end their matches, however many may go out.
        if (count + _visits.Count == 0)
            return;
        _thread = new Thread(() => Run(pace)) { IsBackground = true, Name = "Residents" };
        _thread.Start();
    }

    void Run(int pace)
    {
        var clock = Stopwatch.StartNew();
        while (!_end.IsCancellationRequested)
        {
            Thread.Sleep((_visits.Count > 0 ? 100 : 500) / Math.Min(pace, 20));
            try
            {
                Step(clock.Elapsed.TotalSeconds * pace - _now);
            }
            catch (Exception e)
            {
                // The store may be out of reach. Nobody else must suffer for it.
                log($"No resident can come: {e}");
            }
        }
    }

    public void Step(double seconds)
    {
        _now += seconds;
        foreach (var visit in _visits)
            for (int i = visit.IsHurrying ? Hurry : 1; i > 0 && !visit.IsDone; i--)
                visit.Step(seconds);
        foreach (var visit in _visits.FindAll(visit => visit.IsDone))
            End(visit);
        if (_sinceReport.Elapsed > Report)
        {
            _sinceReport.Restart();
            desk.Keep(_visits.Select(visit => visit.Guest));
        }
        if (_now < _looked + .5)
            return;
        _looked = _now;
        Look();
    }

    void End(Visit visit)
    {
        log($"{visit.Guest.Name} goes home");
        _visits.Remove(visit);
        if (visit.IsSentAway)
            _waiting.GetValueOrDefault(visit.Table)?.PutOff(_now);
        visit.Dispose();
        // Whatever tore him from his match, the others still play against him.
        bool IsMissing(WaitingRoom table) =>
            table.Id == visit.Table && table.Members.Any(member => member.UserId == visit.Guest.Id && member.IsInactive);
        if (visit.Returns < MostReturns && rooms.FindTorn().FirstOrDefault(IsMissing) is { } torn)
            _visits.Add(Open(visit.Guest, torn, visit.Returns + 1));
        else
            desk.TakeHome(visit.Guest);
    }

    void Look()
    {
        var tables = rooms.FindWaiting().Where(table => table.Members.Any(member => !member.IsResident)).ToList();
        foreach (var table in tables)
            if (_waiting.TryGetValue(table.Id, out var patience))
                patience.See(_now);
        // Two friends may be back in a moment, when others have broken off their count: they have waited all the while.
        foreach (string gone in _waiting.Keys.Where(id => _waiting[id].IsForgotten(_now)).ToArray())
            _waiting.Remove(gone);
        // Somebody may sit at many tables, by as many lines. He waits at one.
        var served = tables
            .Where(table => table.Members.Any(member => member.IsResident))
            .SelectMany(table => table.Members.Where(IsHere).Select(member => (member.UserId, table.Id)))
            .Concat(_visits.SelectMany(visit => visit.Rivals.Select(user => (UserId: user, Id: visit.Table))))
            .Concat(FindDeserters())
            .ToLookup(member => member.UserId, member => member.Id);
        HashSet<string> seen = [];
        bool IsNew(RoomMember member, WaitingRoom table) =>
            IsHere(member) && served[member.UserId].All(other => other == table.Id) && seen.Add(member.UserId);
        var began = Stopwatch.GetTimestamp();
        var order = tables.OrderByDescending(table => table.Members.Any(member => IsHere(member) && member.HasAgreed)).ToList();
        int first = Math.Max(0, order.FindIndex(table => table.Id == _next));
        foreach (var table in order.Skip(first).Concat(order.Take(first)))
            try
            {
                // Residents play on between two questions to a store that is far away.
                if (Stopwatch.GetElapsedTime(began).TotalSeconds > Glance)
                {
                    _next = table.Id;
                    return;
                }
                if (table.Members.Count(member => IsNew(member, table)) > 0)
                    Look(new HostTable(table));
            }
            catch (IOException)
            {
                // The store is away, and says so in the log by itself. Residents play on meanwhile, on this very thread.
                _looked = _now + Respite;
                return;
            }
            catch (Exception e)
            {
                // What a changed game has written there mustn't keep them from the others.
                log($"No resident can come to {table.Room.Name}: {e.Message}");
                _waiting.GetValueOrDefault(table.Id)?.PutOff(_now);
            }
    }

    /// <summary>Who has left several matches to residents waits until some are over.</summary>
    IEnumerable<(string UserId, string Id)> FindDeserters() =>
        _visits
            .SelectMany(visit => visit.Deserters.Select(user => (UserId: user, Id: visit.Table)))
            .Distinct()
            .GroupBy(match => match.UserId)
            .Where(matches => matches.Count() > MostDeserted)
            .SelectMany(matches => matches);

    /// <summary>A friend's seat waits for a while for who is gone. He may sit elsewhere by now.</summary>
    static bool IsHere(RoomMember member) => member is { IsResident: false, IsInactive: false };

    void Look(HostTable table)
    {
        if (!_waiting.TryGetValue(table.Id, out var patience))
            _waiting[table.Id] = patience = new Patience(_now);
        patience.Update(table, rooms.Online, _now);
        if (table.People == 0)
            return;
        // The last ones are for who is alone, where one or two will do.
        bool isScarce = Away >= Math.Max(3, count / 2);
        double due = isScarce && table.TakesFourStrangers && !table.HasResident ? patience.UntilSpared : patience.Until;
        if (_now < due)
            return;
        // Nobody with whom they'd play loses them by his company: he's seated elsewhere.
        string[] rich = table.TakesFourStrangers ? [.. table.Players.Where(user => !MayPlay(table, table.Residents, user))] : [];
        foreach (string user in rich)
            rooms.ExpectNoResident(table.Room, user);
        if (rich.Length > 0)
            return;
        bool isExpected = table.IsOpen && !(isScarce && table.CanBegin) && HasTime(table, !patience.IsIdle);
        // The last one may still be on his way.
        if (
            isExpected
            && !_visits.Exists(visit => visit.Table == table.Id && table.Room.Members.All(member => member.UserId != visit.Guest.Id))
        )
            Send(table, patience);
    }

    void Send(HostTable table, Patience patience)
    {
        string[] people = table.Hosts;
        Resident? Find(IReadOnlyCollection<string> unwanted) =>
            desk.Send(table.Stake, table.Residents, people, table.HasPartners, unwanted);
        // Somebody whom they want to meet, and may. Where several wait and he isn't at home, anybody.
        if ((Find(table.Room.Avoided) ?? (people.Length > 1 ? Find([]) : null)) is not { } guest)
        {
            patience.Pause(Respite, _now);
            return;
        }
        patience.Pause(Gap, _now);
        log($"{guest.Name} sits down in {table.Room.Room.Name}");
        _visits.Add(Open(guest, table.Room));
    }

    /// <summary>The store may be far away, and all residents' matches wait for it. Before one comes it's asked anew.</summary>
    bool MayPlay(HostTable table, int residents, params string[] people)
    {
        string question = $"{table.Stake} {residents} {table.HasPartners} {string.Join(' ', people)}";
        if (_answers.TryGetValue(question, out var known) && _now < known.Until)
            return known.MayPlay;
        foreach (string old in _answers.Keys.Where(other => _now >= _answers[other].Until).ToArray())
            _answers.Remove(old);
        bool mayPlay = desk.MayPlay(table.Stake, residents, people, table.HasPartners);
        _answers[question] = (mayPlay, _now + Certainty);
        return mayPlay;
    }

    /// <summary>How many are out. Some people begin matches and let them stand, so that others wait: those hardly count.</summary>
    int Away => Math.Max(_visits.Count(visit => !visit.IsUnattended), _visits.Count - count);

    /// <summary>Whether as many can go out as a table needs. Those who sit with somebody idle have time, too.</summary>
    /// <param name="recalls">Whether these are called home for it.</param>
    bool HasTime(HostTable table, bool recalls)
    {
        int missing = table.Missing - (count - Away);
        if (missing <= 0)
            return true;
        // Those first whose people don't even want to play.
        var idle = _visits
            .Where(visit => visit.Idleness > Idleness && visit.Table != table.Id)
            .OrderBy(visit => visit.IsWanted)
            .ThenByDescending(visit => visit.Idleness)
            .Take(missing)
            .ToList();
        if (!recalls || idle.Count < missing)
            return false;
        foreach (var visit in idle)
        {
            if (_waiting.TryGetValue(visit.Table, out var host))
                host.IsIdle = !visit.IsWanted;
            visit.GoHome();
            End(visit);
        }
        return true;
    }

    public void Dispose()
    {
        _end.Cancel();
        _thread?.Join();
        _visits.ForEach(visit => visit.Dispose());
        _end.Dispose();
    }
}
