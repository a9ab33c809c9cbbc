namespace Mercavia.Services;

/// <summary>What the server knows while it answers one request: who asks, when, and the store.</summary>
sealed class BackendCall
{
    readonly string? _playerId;

    public BackendCall(Database database, DateTime now, string? ticket, Action<string> log, IMatches? matches = null)
    {
        Matches = matches;
        Database = database;
        Now = now;
        Log = log;
        Accounts = new Accounts(database, now);
        Data = new PlayerData(database);
        Statistics = new Statistics(database);
        Inventory = new Inventory(database, now);
        _playerId = ticket == null ? null : Accounts.FindByTicket(ticket);
    }

    /// <summary>The signed-in player who asks.</summary>
    public string PlayerId => _playerId ?? throw new BackendException(BackendErrorCode.NotSignedIn, "Sign in first.");

    public DateTime Now { get; }

    public Action<string> Log { get; }

    /// <summary>Null where no matches are played.</summary>
    public IMatches? Matches { get; }

    public Database Database { get; }

    public Accounts Accounts { get; }

    public PlayerData Data { get; }

    public Statistics Statistics { get; }

    public Inventory Inventory { get; }
}

/// <summary>Ends a request with an error that the client is told.</summary>
sealed class BackendException(BackendErrorCode code, string message) : Exception(message)
{
    public BackendErrorCode Code { get; } = code;
}
