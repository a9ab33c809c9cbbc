using System.Text;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>
/// The backend itself: accounts, player data, title data, statistics, inventory and cloud functions over one store. It keeps nothing
/// between requests but the store, and a request that fails leaves no trace there.
/// </summary>
public sealed partial class BackendService : IDisposable
{
    /// <summary>In characters. A player's own map is the longest thing that is ever sent.</summary>
    public const int MaxRequestLength = 1 << 20;

    /// <summary>The answer to a request that can't be looked at. Nothing of it was done, and the client may ask again.</summary>
    public static readonly string Unavailable = BackendJson.Write(
        new BackendReply(Error: new BackendError(BackendErrorCode.Unavailable, "The store is out of reach."))
    );

    const int MaxIdLength = 64;

    /// <summary>Bytes. Who hasn't added more within the hour goes on, whatever others at his address do. A saved board has 40,000.</summary>
    const int ModestShare = 512 << 10;

    static readonly Dictionary<string, Type> Requests = typeof(BackendRequest)
        .Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(BackendRequest)))
        .ToDictionary(type => type.Name);

    readonly Store _store;
    readonly Action<string> _log;
    readonly IMatches? _matches;
    readonly GameCalendar _calendar;
    readonly LimitWatch _limits;
    readonly IReadOnlyList<string> _regions;

    /// <summary>Bytes of requests that have changed something, by address, and by player.</summary>
    readonly RecentCounts _added = new(RecentCounts.Hour);

    readonly Troubles _troubles;
    DateTimeOffset _lastLook;

    /// <param name="store">A file, a connection string of PostgreSQL ("Host=…"), or null for a store in memory.</param>
    /// <param name="time">Believed whatever it says; null for the store's own clock, as <see cref="StoreClock"/> follows it.</param>
    /// <param name="log">Told of failures that are the backend's own.</param>
    /// <param name="matches">Null where no matches are played.</param>
    /// <param name="calendar">Null for one that goes with life.</param>
    /// <param name="limits">Shared with whatever else limits clients; null for one of its own.</param>
    /// <param name="regions">Those whose rooms are this server's; null for all. Others on the same PostgreSQL have the others.</param>
    /// <param name="machine">This machine's clocks; null for the real ones.</param>
    /// <param name="opensLater">Who has to get ready first calls <see cref="Open"/> himself.</param>
    /// <exception cref="IOException">The store can't be opened.</exception>
    public BackendService(
        string? store = null,
        TimeProvider? time = null,
        Action<string>? log = null,
        IMatches? matches = null,
        GameCalendar? calendar = null,
        LimitWatch? limits = null,
        IReadOnlyList<string>? regions = null,
        TimeProvider? machine = null,
        bool opensLater = false
    )
    {
        _limits = limits ?? new LimitWatch();
        Settings = new ServerSettings();
        _regions = regions ?? RoomRegions.Codes;
        _matches = matches;
        _calendar = calendar ?? new GameCalendar();
        _log = log ?? (_ => { });
        _troubles = new Troubles(_log);
        _store = Store.Find(store, time, machine ?? new MachineTime(), _log);
        Residents = new ResidentDesk(change => Change(change));
        if (!opensLater)
            Open();
    }

    /// <inheritdoc cref="Store.Open"/>
    public void Open()
    {
        _store.Open();
        Change(call => call.Due.ScheduleRegular());
    }

    public ResidentDesk Residents { get; }

    /// <summary>The time by which everything is counted and paid.</summary>
    public TimeProvider Time => _store.Time;

    /// <summary>May change at any time. Requests that run already keep the old ones.</summary>
    public ServerSettings Settings
    {
        get;
        set => (field, _limits.Now) = (value, value.Limits);
    }

    /// <summary>Answers one request of a client.</summary>
    /// <exception cref="ElsewhereException">Another server has to.</exception>
    public string Handle(BackendMessage message)
    {
        BackendError error;
        try
        {
            if (!Requests.TryGetValue(message.Operation, out var type))
                throw new BackendException(BackendErrorCode.UnknownOperation, $"There is no operation \"{message.Operation}\".");
            if (message.Body.Length > MaxRequestLength || message.RequestId?.Length > MaxIdLength)
                throw new BackendException(BackendErrorCode.InvalidRequest, "The request is too long.");
            var request = (BackendRequest?)JsonSerializer.Deserialize(message.Body, type, BackendJson.Options)
                ?? throw new JsonException("The request is null.");
            var attempts = 0;
            var answer = Change(call => Answer(request, call, message, attempts++ > 0), message);
            // Nobody else waits for the store while a long one is written.
            return answer as string ?? BackendJson.Write(answer);
        }
        catch (BackendException e)
        {
            error = new BackendError(e.Code, e.Message);
        }
        catch (JsonException e)
        {
            error = new BackendError(BackendErrorCode.InvalidRequest, e.Message);
        }
        catch (StoreException e)
        {
            Tell(message.Operation, e);
            return Unavailable;
        }
        catch (Exception e) when (e is not ElsewhereException)
        {
            TellFailure(message.Operation, e);
            error = new BackendError(BackendErrorCode.Failed, "The backend failed.");
        }
        return BackendJson.Write(new BackendReply(Error: error));
    }

    /// <summary>Nobody fills the store, however many accounts he has, and in whatever pieces.</summary>
    /// <exception cref="BackendException">There has been too much.</exception>
    void Weigh(BackendMessage message, string? player)
    {
        if (AddressName.Of(message.Address) is not { } address)
            return;
        long now = Time.GetUtcNow().ToUnixTimeMilliseconds();
        // Who signs in adds next to nothing, and has limits of his own.
        int bytes = Encoding.UTF8.GetByteCount(message.Body);
        bool isModest = player == null || _added.Of(player, now) + bytes <= ModestShare;
        if (!isModest && _added.Of(address, now) >= (long)_limits.Now.MegabytesPerAddress << 20)
        {
            _limits.Note(nameof(ServerLimits.MegabytesPerAddress), address);
            throw new BackendException(BackendErrorCode.TooMany, "Too much comes from this address. Try again within an hour.");
        }
        _added.Add(address, now, bytes);
        if (player != null)
            _added.Add(player, now, bytes);
    }

    /// <summary>An outage and a full disk have told of themselves.</summary>
    void Tell(string what, StoreException e)
    {
        string line = $"{what}: the store failed: {e.Message}{(e is CollisionException ? " " + e.InnerException!.Message : "")}";
        if (e is { IsOutage: false, IsFull: false })
            _troubles.Tell(line, line);
    }

    void TellFailure(string what, Exception e) => _troubles.Tell($"{what} failed", e);

    BackendCall Call(Database database, BackendMessage? message = null, IReadOnlyDictionary<string, MatchResult?>? verdicts = null) =>
        new(
            database,
            Time.GetUtcNow().UtcDateTime,
            _calendar,
            TellFailure,
            Settings,
            _limits,
            _matches,
            message,
            _isFollowed ? [] : _regions,
            verdicts
        );

    /// <summary>Runs work in one transaction. What it has to know of a match is judged before it runs again, while others have the store.</summary>
    /// <param name="judge">Null for what the server sees of matches.</param>
    T Change<T>(Func<BackendCall, T> work, BackendMessage? message = null, Func<string, string, MatchResult?>? judge = null)
    {
        judge ??= (match, player) => _matches?.Judge(match, player);
        var verdicts = new Dictionary<string, MatchResult?>();
        while (true)
            try
            {
                return _store.Change(database => work(Call(database, message, verdicts)));
            }
            catch (UnjudgedException e)
            {
                verdicts[e.Match] = judge(e.Match, e.Player);
            }
    }

    /// <summary>
    /// Runs a request and keeps its answer, in case it gets lost. Whether it was answered before is looked up only when that may be: a
    /// second answer under the same id collides with the first, and the request runs again.
    /// </summary>
    /// <returns>The answer, or the reply that it tells when nothing has changed.</returns>
    object Answer(BackendRequest request, BackendCall call, BackendMessage message, bool isAgain)
    {
        if (isAgain && call.FindKeptAnswer() is { } first)
            return first;
        string answer;
        try
        {
            var reply = new BackendReply(request.Run(call));
            if (!call.Database.HasChanged)
                return call.FindKeptAnswer() ?? (object)reply;
            answer = BackendJson.Write(reply);
            Weigh(message, call.CallerId);
        }
        catch (BackendException e) when (e.IsLasting)
        {
            answer = BackendJson.Write(new BackendReply(Error: new BackendError(e.Code, e.Message)));
        }
        catch (Exception e) when (e is not StoreException)
        {
            call.Database.Undo();
            if (call.FindKeptAnswer() is not { } kept)
                throw;
            return kept;
        }
        if (call.Database is not { HasChanged: true, IsUndone: false })
            return call.FindKeptAnswer() ?? answer;
        if (!request.IsSecret)
            call.KeepAnswer(answer);
        return answer;
    }

    /// <summary>Does what has fallen due since the last time. Call it every second or so; several servers may do so on one store.</summary>
    public void RunDueWork()
    {
        try
        {
            var now = Time.GetUtcNow();
            if (now < _lastLook)
                Change(call => call.Due.ScheduleRegular());
            _lastLook = now;
            while (_store.Change(database => Call(database).Due.FindNext()) is { } next)
                try
                {
                    Change(call => call.Due.Run(next));
                }
                catch (Exception e) when (e is not StoreException)
                {
                    _log($"{next.Kind} {next.Key} failed, and is put off: {e}");
                    Change(call => call.Due.PutOff(next));
                }
        }
        catch (StoreException e)
        {
            Tell("Due work", e);
        }
    }

    /// <inheritdoc cref="Store.TakeCharge"/>
    public string? TakeCharge() => _store.TakeCharge(_regions);

    /// <inheritdoc cref="Store.Follow"/>
    public IDisposable? Follow() => _store.Follow(_regions);

    /// <summary>Balances and items that aren't the sum of their changes: "player currency". There should never be one.</summary>
    public IReadOnlyList<string> FindWrongBalances() =>
        _store.Change(database =>
            database.Rows<string>(
                $"""
                select balance.account || ' ' || balance.currency from balance
                left join balance_change on balance_change.account = balance.account and balance_change.currency = balance.currency
                group by balance.account, balance.currency, balance.amount having balance.amount <> coalesce(sum(change), 0)
                union all
                select account || ' ' || item from (
                    select account, item, coalesce(uses, 1) as count from item union all select account, item, -change from item_change
                ) as piece group by account, item having sum(count) <> 0
                """
            )
        );

    /// <summary>Changes the store by the backend's own will, in one transaction.</summary>
    void Change(Action<BackendCall> change, Func<string, string, MatchResult?>? judge = null) =>
        Change(
            call =>
            {
                change(call);
                return true;
            },
            judge: judge
        );

    public void Dispose() => _store.Dispose();
}
