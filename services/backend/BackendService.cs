using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Mercavia.Services;

/// <summary>
/// The backend itself: accounts, player data, title data, statistics, inventory and cloud functions over one store. It keeps nothing
/// between requests but the store, and a request that fails leaves no trace there.
/// </summary>
public sealed class BackendService : IDisposable
{
    /// <summary>In characters. A player's own map is the longest thing that is ever sent.</summary>
    public const int MaxRequestLength = 1 << 20;

    static readonly Dictionary<string, Type> Requests = typeof(BackendRequest)
        .Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(BackendRequest)))
        .ToDictionary(type => type.Name);

    readonly Database _database;
    readonly TimeProvider _time;
    readonly Action<string> _log;
    readonly IMatches? _matches;

    /// <param name="path">File of the store, or null for a store in memory.</param>
    /// <param name="time">Null for the machine's clock.</param>
    /// <param name="log">Told of failures that are the backend's own.</param>
    /// <param name="matches">Null where no matches are played.</param>
    /// <exception cref="IOException">The store can't be opened.</exception>
    public BackendService(string? path = null, TimeProvider? time = null, Action<string>? log = null, IMatches? matches = null)
    {
        _matches = matches;
        _database = new Database(path);
        _time = time ?? TimeProvider.System;
        _log = log ?? (_ => { });
    }

    /// <summary>Answers one request of a client; see <see cref="IBackendConnection"/> for the parameters.</summary>
    public string Handle(string operation, string? ticket, string body)
    {
        BackendError error;
        try
        {
            if (!Requests.TryGetValue(operation, out var type))
                throw new BackendException(BackendErrorCode.UnknownOperation, $"There is no operation \"{operation}\".");
            if (body.Length > MaxRequestLength)
                throw new BackendException(BackendErrorCode.InvalidRequest, "The request is too long.");
            var request = (BackendRequest?)JsonSerializer.Deserialize(body, type, BackendJson.Options)
                ?? throw new JsonException("The request is null.");
            lock (_database)
            {
                using var transaction = _database.Begin();
                var reply = request.Run(new BackendCall(_database, _time.GetUtcNow().UtcDateTime, ticket, _log, _matches));
                var text = BackendJson.Write(new { Value = reply });
                transaction.Commit();
                return text;
            }
        }
        catch (BackendException e)
        {
            error = new BackendError(e.Code, e.Message);
        }
        catch (JsonException e)
        {
            error = new BackendError(BackendErrorCode.InvalidRequest, e.Message);
        }
        catch (SqliteException e)
        {
            _log($"{operation}: the store failed: {e.Message}");
            error = new BackendError(BackendErrorCode.Unavailable, "The store is out of reach.");
        }
        catch (Exception e)
        {
            _log($"{operation} failed: {e}");
            error = new BackendError(BackendErrorCode.Failed, "The backend failed.");
        }
        return BackendJson.Write(new { Error = error });
    }

    /// <summary>Pays out a match whose room is gone, unless that's done.</summary>
    /// <param name="judge">Tells how it went, when nobody has asked for that before.</param>
    public void CloseMatch(string id, Func<MatchResult> judge) =>
        Change(call =>
        {
            var book = new MatchBook(call);
            if (book.Find(id) is { Result: null })
                book.Close(id, judge());
        });

    /// <summary>Gives the stakes back of all matches that are open. Call it before any can begin: these ended with an earlier process.</summary>
    public void CloseAllMatches() =>
        Change(call =>
        {
            var book = new MatchBook(call);
            foreach (var id in book.FindOpen())
                book.Close(id, null);
        });

    void Change(Action<BackendCall> change)
    {
        lock (_database)
        {
            using var transaction = _database.Begin();
            change(new BackendCall(_database, _time.GetUtcNow().UtcDateTime, null, _log));
            transaction.Commit();
        }
    }

    /// <summary>The player who holds a ticket, or null.</summary>
    public string? FindPlayer(string ticket)
    {
        lock (_database)
            return new Accounts(_database, _time.GetUtcNow().UtcDateTime).FindByTicket(ticket);
    }

    public void Dispose()
    {
        lock (_database)
            _database.Dispose();
    }
}
