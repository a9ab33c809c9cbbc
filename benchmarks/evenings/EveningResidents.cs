using Mercavia.Server;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

using Room = Services.Room;

/// <summary>The server's own players, as its program sends them.</summary>
sealed class EveningResidents : IDisposable
{
    readonly Evening _evening;
    readonly int _count,
        _pace;
    Visits _visits;
    int _waited;

    /// <param name="count">How many there are.</param>
    /// <param name="pace">Milliseconds after which a server that has much to do looks after them again.</param>
    public EveningResidents(Evening evening, int count, int pace)
    {
        (_evening, _count, _pace) = (evening, count, pace);
        _visits = Open();
    }

    /// <summary>Who isn't at home.</summary>
    public int Away => _visits.Away;

    ResidentDesk Desk => _evening.Bank.Desk;

    Visits Open() => new(_count, _evening.Rooms.Inside, Desk, what => _evening.Blame("resident", what));

    /// <summary>Another server begins. Who plays comes back.</summary>
    public void BeginAnew()
    {
        _visits.Dispose();
        Desk.TakeAllHome();
        _visits = Open();
        _visits.Return();
    }

    public void Step(int milliseconds)
    {
        _waited += milliseconds;
        if (_waited < _pace)
            return;
        _visits.Step(_waited / 1000.0);
        _waited = 0;
    }

    /// <summary>A match is over. Residents alone play a real one, which ends as nobody is left there: honest people say farewell by themselves, others never.</summary>
    public static void Win(Evening evening, NotedMatch match)
    {
        var room = evening.Rooms.Server.Rooms.FirstOrDefault(room => room.Name == match.Room);
        bool IsHonest(string player) => room?.FindSeat(player) is { Peer: not null } && evening.Find(player) != null;
        foreach (string player in match.Players.Where(player => Residents.Find(player) == null && !IsHonest(player)))
            room?.Match?.GiveUp(player);
    }

    /// <summary>How many could come to these people: all but those with whom others play, or for whom they wait.</summary>
    public int CountFree(IReadOnlyList<string> people)
    {
        bool IsKept(Room room) =>
            room.Seats.Exists(seat => seat is { IsResident: true, Peer: not null })
            && room.Seats.Select(seat => seat.UserId)
                .Concat(room.Phase.Others.Select(other => other.Member.UserId))
                .Any(user => Residents.Find(user) == null && !people.Contains(user) && (room.Match != null || _evening.Find(user) != null));
        return _count - _evening.Rooms.Server.Rooms.Where(IsKept).Sum(room => room.Seats.Count(seat => seat.IsResident));
    }

    public void Dispose() => _visits.Dispose();
}
