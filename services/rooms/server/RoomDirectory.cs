using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>All rooms of a server, and how players find them. Any thread may call it.</summary>
sealed class RoomDirectory(MatchRegister matches, RoomClock clock, LimitWatch limits)
{
    /// <summary>In characters. Filters name everybody whom a player has blocked.</summary>
    const int MaxFilterLength = 16 * 1024;

    /// <summary>Times that a user may look for tables in a minute. A filter counts once more for each so many characters.</summary>
    const int MostSearches = 200,
        SearchLength = 4096;

    readonly ConcurrentDictionary<(string Shard, string Name), Room> _rooms = new();

    // By its number players tell each other a table, and find back: no two have the same.
    readonly ConcurrentDictionary<(string Shard, string Number), Room> _numbers = new();

    // By a name on which players have agreed.
    readonly ConcurrentDictionary<(string Shard, string Name), Room> _meetings = new();
    readonly RecentCounts _searches = new(RecentCounts.Minute);

    // Nobody finds a private table by trying all numbers.
    readonly RecentCounts _wrongNumbers = new(RecentCounts.Hour);

    public IEnumerable<Room> All => _rooms.Select(entry => entry.Value);

    /// <summary>False when another one has its name or number.</summary>
    public bool Take(Room room) => _numbers.TryAdd(NumberOf(room), room) && _rooms.TryAdd((room.Shard, room.Name), room);

    /// <summary>Where those meet who have agreed on the name of a table: of two who open one at the same moment the second comes to the first.</summary>
    public Room Meet(Room room) =>
        room.Table.Meeting is { } name
            ? _meetings.AddOrUpdate((room.Shard, name), room, (_, known) => known is { Phase: Lobby, Listing.IsFull: false } ? known : room)
            : room;

    /// <summary>One that the service has named, or an earlier process.</summary>
    public void Add(Room room)
    {
        _rooms[(room.Shard, room.Name)] = room;
        _numbers.TryAdd(NumberOf(room), room);
    }

    /// <summary>False when that's done.</summary>
    public bool Remove(Room room)
    {
        _numbers.TryRemove(KeyValuePair.Create(NumberOf(room), room));
        if (room.Table.Meeting is { } name)
            _meetings.TryRemove(KeyValuePair.Create((room.Shard, name), room));
        return _rooms.TryRemove(KeyValuePair.Create((room.Shard, room.Name), room));
    }

    static (string Shard, string Number) NumberOf(Room room) => (room.Shard, MatchProtocol.ShortNameOf(room.Name));

    public Room? Find(string shard, string name) => _rooms.GetValueOrDefault((shard, name));

    /// <summary>The room of that name. Where somebody has waited for his match leads to it, once it has begun.</summary>
    public Room? Find(RoomPeer peer, string name) =>
        Find(peer.Shard!, name) is { Phase: not Closed } room ? room
        : matches.Find(peer.UserId) is { Match: { Noted.IsOver: false } match } own
        && own.Shard == peer.Shard
        && match.IsOpenTo(peer.UserId)
            ? own
        : null;

    /// <summary>False for who looks for tables so often that he can only mean harm. He loses his line.</summary>
    /// <param name="length">Of his filter.</param>
    public bool MayLook(RoomPeer peer, int length = 0)
    {
        if (peer.IsResident || _searches.Add(peer.UserId, clock.Now, 1 + length / SearchLength) <= MostSearches)
            return true;
        peer.Cut();
        return false;
    }

    /// <summary>Rooms for a user, the best first. Null when the filter makes no sense.</summary>
    public List<Room>? Find(RoomPeer peer, string lobby, string filter)
    {
        if (filter.Length > MaxFilterLength)
            return null;
        if (!MayLook(peer, filter.Length))
            return [];
        RoomFilter condition;
        try
        {
            condition = new RoomFilter(filter);
        }
        catch (FormatException)
        {
            return null;
        }
        bool Plays(Room room) => room.Match?.Noted.Players.Contains(peer.UserId) == true;
        // Who has guessed too often still finds back to where he plays.
        bool isGuessing = condition.IsGuess && _wrongNumbers.Of(peer.UserId, clock.Now) >= limits.Now.WrongTablesPerHour;
        List<Room> found =
        [
            .. All.Where(room =>
                    room.Shard == peer.Shard
                    && room.Match?.IsOpenTo(peer.UserId) != false
                    // Who plays there finds it whatever its maker called its lobby.
                    && (Plays(room) || room.ListedIn == lobby && !isGuessing)
                    // Only who knows of it comes back to an empty one.
                    && (condition.IsByNumber || room.Match != null || room.Phase.IsListed && room.Listing.PlayerCount > 0)
                    && condition.Matches(room.Listing.Properties, () => room.HasCompanyFor(peer.UserId))
                    && room.Welcomes(peer.UserId)
                )
                // The running match where he staked last, then that table where most wait.
                .OrderByDescending(room => room.Match is { Noted.HasPrice: true })
                .ThenByDescending(room => room.Match != null && room == matches.Find(peer.UserId))
                .ThenByDescending(room => room.Listing.PlayerCount)
                .ThenBy(room => room.Name, StringComparer.Ordinal),
        ];
        if (condition.IsGuess && found.Count == 0 && _wrongNumbers.Add(peer.UserId, clock.Now) >= limits.Now.WrongTablesPerHour)
            limits.Note(nameof(ServerLimits.WrongTablesPerHour), peer.UserId);
        return found;
    }
}
