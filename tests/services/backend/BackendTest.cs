using System.Globalization;
using Npgsql;

namespace Mercavia.Services.Tests;

/// <summary>
/// Base of tests that talk to a backend. Derive one class with the tests, and from it one for each store: <c>X() : XTests(Sqlite)</c> and
/// <c>XOnPostgres() : XTests(Postgres)</c>.
/// </summary>
public abstract class BackendTest : IDisposable
{
    readonly string? _schema;
    readonly List<BackendService> _more = [];

    protected BackendTest(string store)
    {
        TestFunctions.Register();
        if (store == Postgres)
        {
            var server = Environment.GetEnvironmentVariable("MERCAVIA_POSTGRES");
            Assert.SkipWhen(string.IsNullOrEmpty(server), "There is no PostgreSQL. Try: .ci/postgres dotnet test");
            _schema = "test_" + Guid.NewGuid().ToString("N");
            // What is there replaces the database's own functions, too.
            Address = $"{server};Search Path={_schema},pg_catalog";
            Execute($"create schema {_schema}");
        }
        Service = Open();
        Second = _schema == null ? Service : Open();
    }

    /// <summary>Null for a store in memory.</summary>
    protected string? Address { get; }

    protected const string Sqlite = "SQLite";
    protected const string Postgres = "PostgreSQL";

    protected BackendService Service { get; }

    /// <summary>Another server on the same store, where several can share one; else the same.</summary>
    protected BackendService Second { get; }

    /// <summary>One more, which has only these regions.</summary>
    protected BackendService Open(params string[] regions)
    {
        var service = new BackendService(Address, Clock, Log.Add, Matches, regions: regions.Length > 0 ? regions : null);
        _more.Add(service);
        return service;
    }

    /// <summary>One more, which goes by the store's own clock in place of the test's.</summary>
    protected BackendService Open(TimeProvider machine)
    {
        var service = new BackendService(Address, log: Told.Add, machine: machine);
        _more.Add(service);
        return service;
    }

    /// <summary>What those wrote that go by the store's own clock.</summary>
    protected List<string> Told { get; } = [];

    /// <summary>What all hear of matches.</summary>
    protected TestMatches Matches { get; } = new();

    /// <summary>Moves on only when a test says so.</summary>
    protected TestClock Clock { get; } = new();

    /// <summary>What the backend wrote about its own failures. None are expected.</summary>
    protected List<string> Log { get; } = [];

    /// <summary>The match begins that <see cref="Matches"/> name. Gives those who keep it from that.</summary>
    protected IReadOnlyList<string> TakeStakes() => Service.Begin(Matches.Noted!)!;

    /// <summary>A client of this backend, with a session, and what new players get.</summary>
    protected Task<TestPlayer> SignIn(string name) => TestPlayer.SignIn(new InProcessConnection(Service), name);

    /// <summary>Asks the PostgreSQL, past all servers.</summary>
    protected object? Execute(string sql)
    {
        using var source = NpgsqlDataSource.Create(Address!);
        using var command = source.CreateCommand(sql);
        return command.ExecuteScalar();
    }

    public void Dispose()
    {
        _more.ForEach(service => service.Dispose());
        if (_schema != null)
            Execute($"drop schema {_schema} cascade");
        // On a busy machine two servers may push a request aside for so long that it's given up. Whoever asked is told, and asks again.
        Assert.DoesNotContain(Log, line => !line.Contains("collided with others"));
    }
}

public sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 2, 3, 4, 5, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;

    /// <param name="time">Such as "2030-01-07 00:01".</param>
    public void Set(string time) => Now = DateTimeOffset.Parse(time + "Z", CultureInfo.InvariantCulture);
}

/// <summary>Knows of the one match that a test names.</summary>
public sealed class TestMatches : IMatches
{
    public NotedMatch? Noted { get; set; }

    public NotedMatch? Find(string playerId) => Noted?.Players.Contains(playerId) == true ? Noted : null;

    /// <summary>How it ended; null while it goes on.</summary>
    public MatchResult? Result { get; set; }

    /// <summary>Called while somebody waits for the verdict.</summary>
    public Action? Judging { get; set; }

    public MatchResult? Judge(string id, string playerId)
    {
        Judging?.Invoke();
        return id == Noted?.Id ? Result : null;
    }
}
