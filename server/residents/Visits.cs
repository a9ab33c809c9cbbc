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
    /// <summary>Seconds without an arrival before the first one comes: when nobody else is online, and when others may still come.</summary>
    const double Alone = 5,
        InCompany = 20;

    /// <summary>Seconds after which one comes, however many others look in and go again.</summary>
    const double Longest = 40;

    /// <summary>Seconds after which one comes before other people.</summary>
    const double Preferred = 30;

    /// <summary>Seconds more for whoever may be inviting a friend.</summary>
    const double Invitation = 8;

    /// <summary>Seconds for which nobody else comes to a host who has sent one away.</summary>
    const double Rebuff = 60;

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
            PutOff(visit.Table);
        visit.Dispose();
        // Whatever tore him from his match, the others still play against him.
        bool IsMissing(WaitingRoom table) =>
            table.Id == visit.Table && table.Members.Any(member => member.UserId == visit.Guest.Id && member.IsInactive);
        if (visit.Returns < MostReturns && rooms.FindTorn().FirstOrDefault(IsMissing) is { } torn)
            _visits.Add(Open(visit.Guest, torn, visit.Returns + 1));
        else
            desk.TakeHome(visit.Guest);
    }

    /// <summary>For a while nobody comes to a table.</summary>
    void PutOff(string table)
    {
        if (_waiting.TryGetValue(table, out var patience))
            _waiting[table] = patience with { Until = _now + Rebuff, Latest = _now + Rebuff };
    }

    void Look()
    {
        var tables = rooms.FindWaiting().Where(table => table.Members.Any(member => !member.IsResident)).ToList();
        foreach (var table in tables)
            if (_waiting.TryGetValue(table.Id, out var patience))
                _waiting[table.Id] = patience with { Seen = _now };
        // Two friends may be back in a moment, when others have broken off their count: they have waited all the while.
        foreach (string gone in _waiting.Keys.Where(id => _now >= _waiting[id].Seen + Longest).ToArray())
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
                    Look(table);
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
                PutOff(table.Id);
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

    void Look(WaitingRoom table)
    {
        var mode = new GameModeSettings(table.Room.Properties);
        // Who hasn't said that he plays may only be looking. But who wants to play with a friend needs one first.
        int people = table.Members.Count(member => !member.IsResident && (member.HasAgreed || mode.ModeWithFriend));
        if (!_waiting.TryGetValue(table.Id, out var patience) || patience.People != people)
        {
            double until = _now + (rooms.Online > people ? InCompany : Alone) + (mode.ModeWithFriend && people == 1 ? Invitation : 0);
            double latest = people == 0 || patience == null ? _now + Longest : patience.Latest;
            _waiting[table.Id] = patience = new Patience(people, Math.Min(until, latest), latest)
            {
                Seen = _now,
                BarredBy = patience?.BarredBy,
                BarredSince = patience?.BarredSince ?? 0,
            };
        }
        // The last ones are for who is alone, where one or two will do.
        bool isScarce = Away >= Math.Max(3, count / 2);
        bool hasResident = table.Members.Any(member => member.IsResident);
        double earliest = patience.Until;
        if (isScarce && mode.MinPlayersCountToStart == MatchmakingConst.MaxPlayersInGameRoom && !mode.ModeWithFriend && !hasResident)
            earliest += Longest;
        RoomMember? barrier = null;
        if (people > 0 && (Away < count || hasResident) && !mode.ModeWithFriend)
        {
            if (people < mode.MinPlayersCountToStart)
                barrier = FindBarrier(table, mode);
            // Before one is about to come a free seat is free.
            bool isDue = hasResident || _now >= earliest - Gap && CountWanted(table, mode) <= count - Away;
            if (isDue && _now >= patience.Latest - Longest + Preferred && AreWanted(table, mode))
                rooms.AwaitResident(table);
        }
        if (isScarce && table.Members.Count(member => member.HasAgreed) >= mode.MinPlayersCountToStart)
            return;
        if (people == 0 || _now < earliest || !IsOpen(table, mode) || !HasTime(table, CountWanted(table, mode), !patience.IsIdle))
            return;
        // The last one is still on his way.
        if (_visits.Exists(visit => visit.Table == table.Id && table.Members.All(member => member.UserId != visit.Guest.Id)))
            return;
        if (barrier != null)
            rooms.LetGo(table, barrier.UserId);
        if (SendTo(table, mode, barrier) is not { } guest)
        {
            _waiting[table.Id] = _waiting[table.Id] with { Until = _now + Respite };
            return;
        }
        _waiting[table.Id] = _waiting[table.Id] with { People = barrier is { HasAgreed: true } ? people - 1 : people, Until = _now + Gap };
        log($"{guest.Name} sits down in {table.Room.Name}");
        _visits.Add(Open(guest, table));
    }

    /// <summary>Who has kept residents from the others for too long. Until then somebody may come with whom they are enough.</summary>
    RoomMember? FindBarrier(WaitingRoom table, GameModeSettings mode)
    {
        var (patience, rich) = (_waiting[table.Id], FindRich(table, mode));
        // Each who plays has his time, until the others have waited for long.
        bool isNew = patience.BarredBy == null || rich is { HasAgreed: true } && _now < patience.Latest;
        if (rich?.UserId != patience.BarredBy)
            _waiting[table.Id] = patience = patience with { BarredBy = rich?.UserId, BarredSince = isNew ? _now : patience.BarredSince };
        return _now >= patience.BarredSince + InCompany ? rich : null;
    }

    /// <summary>Residents would play with those there who say that they play.</summary>
    bool AreWanted(WaitingRoom table, GameModeSettings mode)
    {
        var players = table.Members.Where(member => member is { IsResident: false, HasAgreed: true }).Select(member => member.UserId);
        return MayPlay(mode, 1, [.. players]);
    }

    /// <summary>The store may be far away, and all residents' matches wait for it. Before one comes it's asked anew.</summary>
    bool MayPlay(GameModeSettings mode, int residents, params string[] people)
    {
        string question = $"{mode.BetValue} {residents} {mode.ModeTwoWithTwo} {string.Join(' ', people)}";
        if (_answers.TryGetValue(question, out var known) && _now < known.Until)
            return known.MayPlay;
        foreach (string old in _answers.Keys.Where(other => _now >= _answers[other].Until).ToArray())
            _answers.Remove(old);
        bool mayPlay = desk.MayPlay(mode.BetValue, residents, people, mode.ModeTwoWithTwo);
        _answers[question] = (mayPlay, _now + Certainty);
        return mayPlay;
    }

    /// <summary>Somebody whom those who sit there want to meet, and may. Where several wait and he isn't at home, anybody.</summary>
    /// <param name="barrier">He has just gone. Nor does whoever hasn't said that he plays keep him away any longer.</param>
    Resident? SendTo(WaitingRoom table, GameModeSettings mode, RoomMember? barrier)
    {
        var people = table
            .Members.Where(member => !member.IsResident && (barrier == null || member.HasAgreed && member != barrier))
            .Select(member => member.UserId)
            .ToList();
        int residents = mode.ModeTwoWithTwo ? 1 : 1 + table.Members.Count(member => member.IsResident);
        return desk.Send(mode.BetValue, residents, people, mode.ModeTwoWithTwo, [.. table.Avoided])
            ?? (people.Count > 1 ? desk.Send(mode.BetValue, residents, people, mode.ModeTwoWithTwo) : null);
    }

    /// <summary>The last one there with whom residents play no more today, where they'd play with the others. Those would wait for ever with him.</summary>
    RoomMember? FindRich(WaitingRoom table, GameModeSettings mode)
    {
        // First of all goes who says nothing.
        var people = table.Members.Where(member => !member.IsResident).OrderByDescending(member => member.HasAgreed).ToList();
        if (people.Count == 1)
            return null;
        int residents = mode.ModeTwoWithTwo ? 1 : 1 + table.Members.Count(member => member.IsResident);
        var rich = people.FindAll(member => !MayPlay(mode, residents, member.UserId));
        // Who plays goes only for somebody else who does: a newcomer is company for him.
        return rich.Count == people.Count
            ? null
            : rich.FindLast(member => !member.HasAgreed || people.Except(rich).Any(other => other.HasAgreed));
    }

    /// <summary>
    /// A tournament's match takes four, and so does one of pairs: residents come if they can fill the table, or not at all. One alone would only keep
    /// another pair away.
    /// </summary>
    static int CountWanted(WaitingRoom table, GameModeSettings mode) =>
        IsTournament(mode) || mode.ModeWithFriend && table.Members.Count > 1 ? table.Room.MaxPlayers - table.Members.Count : 1;

    static bool IsTournament(GameModeSettings mode) => mode is { Tournament: true, ModeWithBet: false, League: false };

    /// <summary>Nobody disturbs private tables. Who has a partner says when he waits for others.</summary>
    static bool IsOpen(WaitingRoom table, GameModeSettings mode) =>
        table.Room.MaxPlayers > table.Members.Count
        && mode.BetValue >= 0
        && (
            IsTournament(mode)
            || mode.IsForChips
                && (
                    !mode.ModeWithFriend
                    || table.Members.Count == 1
                    || table.Room.Properties.GetValueOrDefault(MatchmakingConst.IsReady) is true
                )
        );

    /// <summary>How many are out. Some people begin matches and let them stand, so that others wait: those hardly count.</summary>
    int Away => Math.Max(_visits.Count(visit => !visit.IsUnattended), _visits.Count - count);

    /// <summary>Whether so many can go out. Those who sit with somebody idle have time, too.</summary>
    /// <param name="recalls">Whether these are called home for it.</param>
    bool HasTime(WaitingRoom table, int wanted, bool recalls)
    {
        int missing = wanted - (count - Away);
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
                _waiting[visit.Table] = host with { IsIdle = !visit.IsWanted };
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

    /// <summary>How many people somebody has with him, himself counted, and when the next resident comes.</summary>
    /// <param name="Latest">Until then it may still be put off.</param>
    /// <param name="IsIdle">He had one, and did nothing: nobody else is called home for him.</param>
    sealed record Patience(int People, double Until, double Latest, bool IsIdle = false)
    {
        /// <summary>Who keeps residents from the others there, if anybody does, and since when.</summary>
        public string? BarredBy { get; init; }

        public double BarredSince { get; init; }

        /// <summary>When they last waited.</summary>
        public double Seen { get; init; }
    }
}
