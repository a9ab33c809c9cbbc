namespace Mercavia.Services;

/// <summary>
/// What the server knows while it answers one request: who asks, when, and the store. The whole request may run again when it collides
/// with others, so nothing outside of <see cref="Database"/> may change.
/// </summary>
sealed class BackendCall
{
    // Looked up when somebody wants to know: who signs in gets in nobody's way.
    readonly Lazy<Caller?> _caller;
    readonly IMatches? _matches;
    readonly string? _region;
    readonly IReadOnlyDictionary<string, MatchResult?> _verdicts;

    /// <param name="message">Null for work that falls due by itself.</param>
    /// <param name="regions">Those of this server; null for all.</param>
    /// <param name="verdicts">By match, for <see cref="Judge"/>; null for those of a call that begins.</param>
    public BackendCall(
        Database database,
        DateTime now,
        GameCalendar calendar,
        Action<string, Exception> tellFailure,
        ServerSettings settings,
        LimitWatch limits,
        IMatches? matches = null,
        BackendMessage? message = null,
        IReadOnlyList<string>? regions = null,
        IReadOnlyDictionary<string, MatchResult?>? verdicts = null
    )
    {
        Settings = settings;
        Limits = limits;
        _matches = matches;
        Database = database;
        Now = now;
        Calendar = calendar;
        TellFailure = tellFailure;
        Regions = regions ?? RoomRegions.Codes;
        _verdicts = verdicts ?? new Dictionary<string, MatchResult?>();
        _region = message?.Region;
        RequestId = message?.RequestId;
        Address = message?.Address;
        Accounts = new Accounts(this);
        Data = new PlayerData(this);
        Statistics = new Statistics(this);
        Inventory = new Inventory(this);
        Due = new DueWork(this);
        _caller = new(() => message?.Ticket is { } ticket ? Accounts.FindCaller(ticket) : null, isThreadSafe: false);
    }

    /// <summary>Null for somebody who isn't signed in.</summary>
    public string? CallerId => _caller.Value?.PlayerId;

    /// <summary>The signed-in player who asks.</summary>
    public string PlayerId => CallerId ?? throw new BackendException(BackendErrorCode.NotSignedIn, "Sign in first.");

    /// <summary>In UTC. It stays the same throughout the call.</summary>
    public DateTime Now { get; }

    public GameCalendar Calendar { get; }

    /// <summary>Hears of what failed by the backend's own fault, and how.</summary>
    public Action<string, Exception> TellFailure { get; }

    public ServerSettings Settings { get; }

    /// <summary>Hears of callers who want too much.</summary>
    public LimitWatch Limits { get; }

    /// <summary>Regions whose matches this server sees.</summary>
    public IReadOnlyList<string> Regions { get; }

    /// <inheritdoc cref="IMatches.Version"/>
    public string? MatchVersion => _matches?.Version;

    /// <summary>The match at whose table the caller sits; null when there is none.</summary>
    public NotedMatch? FindMatch()
    {
        LeaveTo(_region);
        return _matches?.Find(PlayerId);
    }

    /// <summary>
    /// How a match ended; null while it goes on. Judging takes time, in which nobody else should have to wait for the store: the first who asks ends
    /// the call, and it runs again when the answer is there.
    /// </summary>
    /// <param name="player">Somebody who plays there.</param>
    public MatchResult? Judge(string match, string player) => Look(match, player) is { GoesOn: false } result ? result : null;

    /// <summary>Whether a player is still in a match, neither bankrupt nor gone, as far as anybody can tell. It takes as long as <see cref="Judge"/>.</summary>
    public bool PlaysOn(string match, string player)
    {
        LeaveTo(_region);
        return Look(match, player)?.Players.Any(other => other.PlayerId == player && (other.IsOut || other.HasLeft)) != true;
    }

    MatchResult? Look(string match, string player) =>
        _verdicts.TryGetValue(match, out var result) ? result : throw new UnjudgedException(match, player);

    /// <summary>Lets a region's own server answer, if that's another.</summary>
    public void LeaveTo(string? region)
    {
        if (!string.IsNullOrEmpty(region) && !Regions.Contains(region) && Settings.RoomServers.GetValueOrDefault(region) is { } server)
            throw new ElsewhereException(server);
    }

    public Database Database { get; }

    /// <summary>The key of the session in which a cloud function is called.</summary>
    public string SessionKey { get; set; } = "";

    /// <summary>Tells a repeated request; null when it can't be repeated.</summary>
    public string? RequestId { get; }

    /// <summary>Where the request comes from; null when it doesn't matter.</summary>
    public System.Net.IPAddress? Address { get; }

    public Accounts Accounts { get; }

    /// <summary>Texts and states by key.</summary>
    public PlayerData Data { get; }

    public Statistics Statistics { get; }

    /// <summary>Money and items of any player.</summary>
    public Inventory Inventory { get; }

    /// <summary>Work for later, that nobody has to ask for.</summary>
    public DueWork Due { get; }

    /// <summary>The number of the present day, week or month.</summary>
    public int Today(Period period = Period.Day) => Calendar.Find(period, Now);

    /// <summary>
    /// Whether a new one has begun since then, for what a player can do so often in each. What he has done in it counts on from the time of the first,
    /// which stays as it is: else it would begin again where two servers differ for a moment.
    /// </summary>
    public bool IsNew(Period period, DateTime last) => IsNew(period, Calendar.Find(period, last));

    /// <inheritdoc cref="IsNew(Period, DateTime)"/>
    public bool IsNew(Period period, int last) =>
        // Another server's clock may be a little ahead. What is further ahead was written by a clock that went wrong, and binds nobody.
        Today(period) - last
            is > 0
                or < -1;

    /// <summary>Whether a time is still to come, up to which something holds for so long. Here, too, a clock that went wrong binds nobody.</summary>
    public bool IsAhead(DateTime end, TimeSpan length) => end > Now && end <= Now + length + Calendar.Day;

    /// <summary>
    /// A value of the backend's content, where prizes whose names begin with an @ have become those of a day, week or month. Ask for the one
    /// to which they belong, not the one in which they're claimed.
    /// </summary>
    public T GetContent<T>(string key, Period period, int number)
        where T : notnull => new CalendarPrizes(Calendar, period, number).Read<T>(key);

    /// <summary>Gives the caller money and items: amounts by currency code or item id.</summary>
    /// <param name="reason">Stands beside the change in his balance's history.</param>
    public void Grant(IReadOnlyDictionary<string, int> goods, string reason) => Inventory.Grant(PlayerId, goods, reason);

    /// <inheritdoc cref="Grant(IReadOnlyDictionary{string, int}, string)"/>
    public void Grant(IEnumerable<Reward> rewards, string reason) => Grant(rewards.AddUp(), reason);

    /// <summary>Takes money from the caller.</summary>
    /// <exception cref="FunctionException">He hasn't so much, and nothing was taken.</exception>
    public void Pay(string currency, long amount, string reason) => Inventory.Pay(PlayerId, currency, amount, reason);

    /// <summary>Whether this is the key of the caller's present session. A sign-in on another device begins a new one.</summary>
    public bool IsSession(string key) => _caller.Value?.Session is { } session && session.AsSpan().SequenceEqual(Secret.Hash(key));

    /// <summary>What this very request was answered before, or null.</summary>
    public string? FindKeptAnswer() =>
        RequestId == null || _caller.Value is not { } caller ? null : Accounts.FindAnswer(caller.PlayerId, RequestId);

    public void KeepAnswer(string answer)
    {
        if (RequestId != null && _caller.Value is { } caller)
            Accounts.KeepAnswer(caller.PlayerId, RequestId, answer);
    }

    /// <summary>Who holds a ticket.</summary>
    public sealed record Caller(string PlayerId, byte[]? Session);
}

/// <summary>Ends a request that only another server can answer: it has seen what is asked for. Nothing of it was done.</summary>
public sealed class ElsewhereException(Uri server) : Exception($"{server} has to answer.")
{
    public Uri Server { get; } = server;
}

/// <summary>Ends a call that has to know how a match went. It's judged then, and the call runs again.</summary>
sealed class UnjudgedException(string match, string player) : Exception($"{match} has to be judged first.")
{
    public string Match { get; } = match;

    public string Player { get; } = player;
}

/// <summary>Ends a request with an error that the client is told.</summary>
sealed class BackendException(BackendErrorCode code, string message) : Exception(message)
{
    public BackendErrorCode Code { get; } = code;

    /// <summary>What the request has written remains all the same.</summary>
    public bool IsLasting { get; init; }
}
