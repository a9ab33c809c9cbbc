using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>What the room service asks: who comes in, in what, whether he has paid, and who is paid in the end.</summary>
public sealed partial class BackendService
{
    const int MostVisitors = 50_000;

    /// <summary>After it nobody waits in a kept room any more.</summary>
    static readonly TimeSpan RoomLife = TimeSpan.FromMinutes(10);

    /// <summary>Players by their tickets' hashes: see <see cref="FindPlayer"/>.</summary>
    readonly ConcurrentDictionary<string, string> _visitors = new();

    /// <summary>Ids of open matches whose stakes were taken. The room asks for them at once, and needs no store for that.</summary>
    readonly ConcurrentDictionary<string, bool> _paid = new();

    /// <summary>Whether all this is the player's to wear. True also while the store can't tell.</summary>
    /// <param name="pieces">Ids of items, names of styles and addresses of portraits.</param>
    public bool MayWear(string playerId, IEnumerable<string> pieces)
    {
        try
        {
            return _store.Change(database => pieces.All(Wardrobe.Open(Call(database), playerId)));
        }
        catch (StoreException e)
        {
            Tell($"What {playerId} wears can't be looked up", e);
            return true;
        }
    }

    /// <summary>
    /// The player who holds a ticket, or null. While the store is out of reach, who has come before comes in again: in a match the others wait for
    /// him.
    /// </summary>
    /// <exception cref="IOException">Nobody can tell at present.</exception>
    public string? FindPlayer(string ticket)
    {
        var key = Convert.ToHexString(Secret.Hash(ticket));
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

    /// <summary>Whether the stakes of a match have been taken. Null while the store can't tell.</summary>
    public bool? IsPaid(NotedMatch match)
    {
        try
        {
            return _paid.ContainsKey(match.Id) || _store.Change(database => new MatchBook(Call(database)).Find(match.Id) != null);
        }
        catch (StoreException e)
        {
            Tell($"The match in {match.Room} can't begin", e);
            return null;
        }
    }

    /// <summary>Pays out a match whose room is gone, unless that's done. False when the store can't do it at present.</summary>
    /// <param name="judge">Tells how it went, when nobody has asked for that before.</param>
    public bool CloseMatch(string id, Func<MatchResult> judge)
    {
        var result = new Lazy<MatchResult>(judge);
        try
        {
            Change(call =>
            {
                var book = new MatchBook(call);
                if (book.Find(id) is { Result: null })
                    book.Close(id, result.Value);
            });
            _paid.TryRemove(id, out _);
            return true;
        }
        catch (StoreException e)
        {
            Tell($"Match {id} can't be paid yet", e);
            return false;
        }
    }

    /// <summary>
    /// Gives the stakes back of all matches that are open, and forgets the kept rooms. Call it before any can begin: these ended with an earlier
    /// process.
    /// </summary>
    /// <param name="running">But not of these.</param>
    public void CloseAllMatches(IReadOnlyList<string>? running = null) =>
        Change(call =>
        {
            call.Database.Run($"delete from saved_room");
            var book = new MatchBook(call);
            foreach (var id in book.FindOpen().Except(running ?? []))
                book.Close(id, null);
        });

    /// <summary>Keeps rooms for the next process of the server. False when the store can't do it at present.</summary>
    public bool KeepRooms(IReadOnlyList<string> rooms)
    {
        try
        {
            Change(call =>
            {
                call.Database.Run($"delete from saved_room");
                foreach (var room in rooms)
                    call.Database.Note($"insert into saved_room (entry, time) values ({room}, {call.Now})");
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
    /// would lose the rooms.
    /// </summary>
    /// <param name="takeUp">Tells which matches go on in these rooms.</param>
    public void TakeRooms(Func<IReadOnlyList<string>, IReadOnlyList<string>> takeUp)
    {
        var running = takeUp(
            Insist(() =>
                _store.Change(database =>
                    database.Rows<string>($"select entry from saved_room where time >= {Call(database).Now - RoomLife} order by id")
                )
            )
        );
        Insist(() =>
        {
            CloseAllMatches(running);
            Residents.TakeAllHome();
            return true;
        });
    }

    /// <summary>Asks the store until it answers.</summary>
    static T Insist<T>(Func<T> question)
    {
        while (true)
            try
            {
                return question();
            }
            catch (StoreException e) when (e.IsOutage)
            {
                Thread.Sleep(250);
            }
    }
}
