using System.Collections.Concurrent;
using System.Diagnostics;

namespace Mercavia.Services;

/// <summary>What the room service asks: who comes in, in what, who pays, and who is paid in the end.</summary>
public sealed partial class BackendService
{
    const int MostVisitors = 50_000;

    /// <summary>At a table. Those of bots have a number, too.</summary>
    const int LongestName = 40;

    /// <summary>After it nobody waits in a kept room any more, nor for a region whose server is gone.</summary>
    static readonly TimeSpan RoomLife = TimeSpan.FromMinutes(10);

    /// <summary>In which the next server has to get ready. The players wait.</summary>
    static readonly TimeSpan Succession = TimeSpan.FromSeconds(10);

    /// <summary>Players by their tickets' hashes: see <see cref="FindPlayer"/>.</summary>
    readonly ConcurrentDictionary<string, string> _visitors = new();

    /// <summary>Whether a piece is a picture from just anywhere: nobody wears that. No store is asked.</summary>
    public bool IsStrange(string piece) => Wardrobe.IsStrange(Settings, piece);

    /// <summary>Whether a player may come to a table like this. True also while the store can't tell.</summary>
    /// <param name="pieces">Ids of items, names of styles and addresses of portraits: they have to be his.</param>
    /// <param name="names">His, and those of bots and guests whom he has brought. The one of his account will do, whatever it is.</param>
    public bool MayWear(string playerId, IEnumerable<string> pieces, IEnumerable<string>? names = null)
    {
        try
        {
            return _store.Change(database =>
            {
                var call = Call(database);
                return pieces.All(Wardrobe.Open(call, playerId))
                    && (names ?? []).All(name =>
                        PlainText.Tidy(name, 1, LongestName) == name && !HouseNames.Include(name)
                        || name == call.Accounts.Profile(playerId)?.DisplayName
                    );
            });
        }
        catch (StoreException e)
        {
            Tell($"What {playerId} wears can't be looked up", e);
            return true;
        }
    }

    /// <summary>Which of these are a player's friends, or he himself. None while the store can't tell.</summary>
    public IReadOnlyList<string> FindFriends(string playerId, IReadOnlyList<string> users)
    {
        try
        {
            return _store.Change(database => (string[])[.. Friendship.Friends(Call(database), playerId).Append(playerId).Intersect(users)]);
        }
        catch (StoreException e)
        {
            Tell($"The friends of {playerId} can't be looked up", e);
            return [];
        }
    }

    /// <summary>Whose ticket it was when he came last; null when that isn't known. No store is asked.</summary>
    public string? Recall(string ticket) => _visitors.GetValueOrDefault(KeyOf(ticket));

    static string KeyOf(string ticket) => Convert.ToHexString(Secret.Hash(ticket));

    /// <summary>
    /// The player who holds a ticket, or null. While the store is out of reach, who has come before comes in again: in a match the others wait for
    /// him.
    /// </summary>
    /// <exception cref="IOException">Nobody can tell at present.</exception>
    public string? FindPlayer(string ticket)
    {
        var key = KeyOf(ticket);
        try
        {
            var player = _store.Change(database => Call(database).Accounts.FindCaller(ticket)?.PlayerId);
            if (_visitors.Count > MostVisitors)
                _visitors.Clear();
            if (player != null)
                _visitors[key] = player;
            return player;
        }
        catch (StoreException e)
        {
            Tell("A player can't come in", e);
            return _visitors.GetValueOrDefault(key) ?? throw new IOException(e.Message, e);
        }
    }

    /// <summary>
    /// Begins a match for which everybody pays, and takes all stakes. Gives those who can't pay: then nobody has paid. Null while the
    /// store can't tell; asked again it answers the same.
    /// </summary>
    public IReadOnlyList<string>? Begin(NotedMatch match)
    {
        try
        {
            return Change(call => new MatchBook(call).Open(match));
        }
        catch (FunctionException)
        {
            return match.Players;
        }
        catch (StoreException e)
        {
            Tell($"The match in {match.Room} can't begin", e);
            return null;
        }
        catch (Exception e)
        {
            // Those who sit there would wait for ever.
            TellFailure($"The beginning of the match in {match.Room}", e);
            return match.Players;
        }
    }

    /// <summary>
    /// Pays out a match whose room is gone, unless that's done. False when the store can't do it at present. Everybody gets his stake back when the
    /// result can't be counted: who has an open match that has ended can't begin another one.
    /// </summary>
    /// <param name="judge">Tells how it went, when nobody has asked for that before.</param>
    public bool CloseMatch(string id, Func<MatchResult> judge)
    {
        try
        {
            try
            {
                Change(
                    call =>
                    {
                        var book = new MatchBook(call);
                        if (book.Find(id) is { Result: null })
                            book.Close(id, call.Judge(id, ""));
                    },
                    (_, _) => judge()
                );
            }
            catch (Exception e) when (e is not StoreException)
            {
                TellFailure($"The payment of match {id}", e);
                Change(call => new MatchBook(call).Close(id, null));
            }
            return true;
        }
        catch (StoreException e)
        {
            Tell($"Match {id} can't be paid yet", e);
            return false;
        }
    }

    /// <summary>Gives the stakes back of all matches that are open in these regions and over, and tells the log why.</summary>
    void CloseMatches(IEnumerable<string> regions, Func<MatchBook.Entry, bool> isOver, string reason)
    {
        MatchBook.Entry[] open = [];
        Change(call => open = [.. new MatchBook(call).FindOpen(regions).Where(isOver)]);
        // Each by itself: in other regions people go on, and would get in the way of all together.
        List<MatchBook.Entry> paid;
        try
        {
            paid =
            [
                .. open.AsParallel()
                    .Select(match => Insist(() => Change(call => new MatchBook(call).Close(match.Match.Id, null))))
                    .Where(match => match.Match.HasPrice),
            ];
        }
        catch (AggregateException e) when (e.InnerException is StoreException cause)
        {
            throw new StoreException(cause.Message, cause);
        }
        long chips = paid.SelectMany(match => match.Rewards!.Values).Sum(reward => (long)reward);
        if (paid.Count > 0)
            _log($"{reason}. Matches that gave their stakes back: {paid.Count}, chips: {chips}");
    }

    /// <summary>Whose rows are this server's. Those of earlier versions have no region: whoever comes first takes them.</summary>
    IEnumerable<string> Whose => _regions.Append("");

    /// <summary>Keeps rooms, each with its region, for the next process that has it. False when the store can't do it at present.</summary>
    public bool KeepRooms(IReadOnlyList<(string Region, string Room)> rooms)
    {
        try
        {
            Change(call =>
            {
                call.Database.Run($"delete from saved_room where region in {Whose}");
                foreach (var (region, room) in rooms)
                    call.Database.Note($"insert into saved_room (region, entry, time) values ({region}, {room}, {call.Now})");
            });
            return true;
        }
        catch (StoreException e)
        {
            Tell("The rooms can't be kept yet", e);
            return false;
        }
    }

    /// <summary>
    /// Hands over what <see cref="KeepRooms"/> has kept a moment ago, and ends all other matches. It waits for the store: whoever gave up halfway
    /// would lose the rooms. They stay there until <see cref="KeepRooms"/> forgets them.
    /// </summary>
    /// <param name="takeUp">Tells which matches go on in these rooms.</param>
    /// <param name="areAwaited">Whoever was in a match comes back to it, however late: else he could get a lost stake back by staying away.</param>
    public void TakeRooms(Func<IReadOnlyList<string>, IReadOnlyList<string>> takeUp, bool areAwaited = false)
    {
        var life = areAwaited ? TimeSpan.FromDays(365) : RoomLife;
        var kept = Insist(() =>
            _store.Change(database => database.Rows<SavedEntry>($"select entry, time from saved_room where region in {Whose} order by id"))
        );
        var since = Time.GetUtcNow().UtcDateTime - life;
        var fresh = kept.Where(room => room.Time >= since).Select(room => room.Entry).ToList();
        var running = takeUp(fresh);
        string reason =
            kept.Count == 0 ? "The server before this one has kept no rooms, as after a crash"
            : fresh.Count == 0 ? $"There was no server for {life.TotalMinutes} minutes"
            : "This version's rules would have led some matches elsewhere";
        // What the server before this one was still writing as it ended comes true before this does: those matches are found, too.
        Insist(() =>
            Change(call =>
                call.Database.Run(
                    $"""
                    insert into visitor (region, account, since) values ({_regions[0]}, '', {call.Now})
                    on conflict (region, account) do update set since = excluded.since
                    """
                )
            )
        );
        Insist(() =>
        {
            CloseMatches(Whose, match => !running.Contains(match.Match.Id), reason);
            foreach (string id in running)
                Change(call => new MatchBook(call).GoOn(id));
            // Beside other servers nobody knows whose they were. Who isn't heard of is home before long.
            if (HasAllRegions)
                Residents.TakeAllHome();
            Change(call => call.Database.Run($"delete from visitor where region in {_regions}"));
        });
    }

    /// <summary>No other server plays on the store.</summary>
    public bool HasAllRegions => _regions.Count == RoomRegions.Codes.Length;

    /// <summary>
    /// Once the rooms are kept: lets a server that waits for them take them up, and returns when it could listen. Without one it returns at once.
    /// </summary>
    public void GiveWay()
    {
        try
        {
            for (var patience = Stopwatch.StartNew(); _store.GiveWay(_regions) && patience.Elapsed < Succession; Thread.Sleep(20))
                _isFollowed = true;
        }
        catch (StoreException e)
        {
            Tell("The next server can't be heard", e);
        }
    }

    /// <summary>Another server has the regions now.</summary>
    volatile bool _isFollowed;

    /// <summary>What the servers of other regions were told.</summary>
    IReadOnlyDictionary<string, DateTime> _told = new Dictionary<string, DateTime>();

    /// <summary>Regions without a server, and since when.</summary>
    readonly Dictionary<string, DateTime> _lost = [];

    /// <summary>
    /// Tells the servers of other regions who is connected here, and hears who is there. Null when nobody can tell at present. Call it every few
    /// seconds: where no server comes back in time, it gives the stakes back.
    /// </summary>
    /// <param name="here">Users, and since when.</param>
    public IReadOnlyDictionary<string, DateTime>? MeetOthers(IReadOnlyDictionary<string, DateTime> here)
    {
        // The next server speaks for the region.
        if (_isFollowed)
            return null;
        try
        {
            var served = _store.FindServed();
            CloseLost([.. RoomRegions.Codes.Except(served)]);
            var come = here.Except(_told).ToList();
            var gone = _told.Keys.Except(here.Keys).ToList();
            // All that this server writes there bears its first region.
            if (come.Count + gone.Count > 0)
                Change(call =>
                {
                    call.Database.Run($"delete from visitor where region = {_regions[0]} and account in {gone}");
                    foreach (var (user, since) in come)
                        call.Database.Note(
                            $"""
                            insert into visitor (region, account, since) values ({_regions[0]}, {user}, {since})
                            on conflict (region, account) do update set since = excluded.since
                            """
                        );
                });
            _told = here;
            var others = served.Except(_regions).ToArray();
            return _store
                .Change(database =>
                    database.Rows<Visitor>($"select account, max(since) from visitor where region in {others} group by account")
                )
                .ToDictionary(visitor => visitor.Account, visitor => visitor.Since);
        }
        catch (StoreException e)
        {
            // After an outage all servers need a moment until they are in charge again.
            _lost.Clear();
            Tell("Players of other regions can't be found", e);
            return null;
        }
    }

    /// <summary>Nobody plays on where no server has been for so long. Prizes of all regions would wait for these matches.</summary>
    void CloseLost(IReadOnlyList<string> regions)
    {
        var now = Time.GetUtcNow().UtcDateTime;
        foreach (string back in _lost.Keys.Except(regions).ToArray())
            _lost.Remove(back);
        foreach (string region in regions.Where(region => !_lost.TryAdd(region, now) && now - _lost[region] > RoomLife))
        {
            _lost[region] = now;
            // What began lately is a new server's, which has come this very moment.
            CloseMatches(
                [region],
                match => now - match.Began > RoomLife / 2,
                $"The region {region} has had no server for {RoomLife.TotalMinutes} minutes"
            );
        }
    }

    sealed record SavedEntry(string Entry, DateTime Time);

    sealed record Visitor(string Account, DateTime Since);

    static void Insist(Action change) =>
        Insist(() =>
        {
            change();
            return true;
        });

    /// <summary>Asks the store until it answers.</summary>
    static T Insist<T>(Func<T> question)
    {
        while (true)
            try
            {
                return question();
            }
            catch (StoreException e) when (e.IsOutage || e.IsFull || e is CollisionException)
            {
                Thread.Sleep(250);
            }
    }
}
