using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>
/// Sends residents to people who have waited for a while for a match for chips, as many as are missing. People come first: a resident sits where they leave a
/// seat free.
/// </summary>
/// <param name="count">How many may have company at the same time. Who plays on alone keeps nobody from having one.</param>
/// <param name="log">Takes what has gone wrong.</param>
public sealed class Visits(int count, ResidentRooms rooms, ResidentDesk desk, Action<string> log) : IDisposable
{
    /// <summary>Seconds after which they come to who waits for others, and to a host who waits for a friend.</summary>
    const double Patience = 10,
        OfHost = 20;

    /// <summary>Seconds between two looks, and after which a store is asked again that was out of reach, or had nobody. Residents play on meanwhile.</summary>
    const double Interval = .5,
        Respite = 5;

    /// <summary>How often one comes back to a match that he lost.</summary>
    const int MostReturns = 5;

    /// <summary>In which the store hears who is away.</summary>
    static readonly TimeSpan Report = TimeSpan.FromMinutes(1);

    readonly List<Visit> _visits = [];

    readonly CancellationTokenSource _end = new();
    readonly Stopwatch _sinceReport = Stopwatch.StartNew();
    Thread? _thread;
    double _now,
        _looksAt;

    /// <summary>How many are with people, or on their way.</summary>
    public int Away => _visits.Count(visit => !visit.IsForsaken);

    /// <summary>Lets those go on with their matches whom the end of an earlier process has torn from them.</summary>
    public void Return()
    {
        foreach (var table in rooms.FindTorn())
        foreach (var member in table.Members.Where(member => member is { IsResident: true, IsInactive: true }))
            if (Residents.Find(member.UserId) is { } guest)
                _visits.Add(new Visit(guest, table, rooms, log));
        desk.Keep(_visits.Select(visit => visit.Guest));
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
        _visits.ForEach(visit => visit.Step(seconds));
        foreach (var visit in _visits.FindAll(visit => visit.IsDone))
            End(visit);
        if (_sinceReport.Elapsed > Report)
        {
            _sinceReport.Restart();
            desk.Keep(_visits.Select(visit => visit.Guest));
        }
        if (_now < _looksAt)
            return;
        _looksAt = _now + Interval;
        Look();
    }

    void End(Visit visit)
    {
        _visits.Remove(visit);
        visit.Dispose();
        // Whatever tore him from his match, the others still play against him.
        bool IsMissing(WaitingRoom table) =>
            table.Id == visit.Table && table.Members.Any(member => member.UserId == visit.Guest.Id && member.IsInactive);
        if (visit.Returns < MostReturns && rooms.FindTorn().FirstOrDefault(IsMissing) is { } torn)
            _visits.Add(new Visit(visit.Guest, torn, rooms, log) { Returns = visit.Returns + 1 });
        else
            desk.TakeHome(visit.Guest);
    }

    /// <summary>Whoever waits longest comes first.</summary>
    void Look()
    {
        foreach (var table in rooms.FindWaiting().OrderByDescending(table => table.Waited))
        {
            if (!table.IsLeft && table.Waited < (table.LacksFriend ? OfHost : Patience))
                continue;
            int free = count - Away,
                coming = _visits.Count(visit => visit.IsComingTo(table)),
                lacking = table.Missing - coming - free;
            if (lacking > 0)
            {
                var idle = _visits.FindAll(visit => visit.IsIdleFor(table));
                if (idle.Count < lacking)
                    continue;
                // Nobody else gets them.
                idle.Take(lacking).ToList().ForEach(static visit => visit.GoHome());
                return;
            }
            // Half of them fill tables up. The others are for who would have nobody.
            int most = Away < count / 2 ? table.FreeSeats : table.Missing;
            for (int wanted = Math.Min(free, most - coming); wanted > 0; wanted--)
            {
                if (desk.Send(table.Avoided) is not { } guest)
                {
                    _looksAt = _now + Respite;
                    return;
                }
                _visits.Add(new Visit(guest, table, rooms, log));
            }
        }
    }

    public void Dispose()
    {
        _end.Cancel();
        _thread?.Join();
        _visits.ForEach(visit => visit.Dispose());
        _end.Dispose();
    }
}
