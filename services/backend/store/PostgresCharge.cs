using System.Data.Common;
using Npgsql;

namespace Mercavia.Services;

/// <summary>
/// Tells which server is in charge of a region. The database keeps that for as long as the server's line to it lasts, so it needs no clock,
/// and frees it when the process ends, however that happens.
/// </summary>
sealed class PostgresCharge(NpgsqlConnectionStringBuilder settings) : IDisposable
{
    /// <summary>A lock for each region, and one that all share: servers of earlier versions want that for themselves.</summary>
    const int Number = 17301;

    /// <summary>A lock for each region, shared by those who wait to follow its server.</summary>
    const int Followers = 17302;

    // A machine that vanishes says nothing: the database has to ask.
    const string Questions = "-c tcp_keepalives_idle=10 -c tcp_keepalives_interval=5 -c tcp_keepalives_count=2";

    /// <summary>Ends this server's lines of before. True when there was one.</summary>
    const string EndFormer = """
        select count(pg_terminate_backend(pid)) > 0 from pg_stat_activity
        where application_name = current_setting('application_name') and pid <> pg_backend_pid()
        """;

    readonly string _address = new NpgsqlConnectionStringBuilder(settings.ConnectionString)
    {
        Pooling = false,
        Options = Questions,
        ApplicationName = $"charge {Guid.NewGuid():N}",
    }.ConnectionString;

    readonly Lock _lock = new();
    NpgsqlConnection? _line;
    bool _isOver,
        _isInCharge;

    /// <inheritdoc cref="Store.TakeCharge"/>
    /// <remarks>While the database can't tell, nothing changes: whoever was in charge plays on, and nobody else begins.</remarks>
    public string? Take(IReadOnlyList<string> regions)
    {
        lock (_lock)
            return _isOver ? null : TakeOrKeep(regions);
    }

    string? TakeOrKeep(IReadOnlyList<string> regions)
    {
        try
        {
            if (_line != null)
                try
                {
                    Ask("select true");
                    return null;
                }
                catch (DbException)
                {
                    Drop();
                }
            _line = new NpgsqlConnection(_address);
            PostgresStore.Reach(_line);
            // The database may not know yet that his former line is dead.
            bool hadFormer = _isInCharge && Ask(EndFormer);
            string? taken = Ask($"select pg_try_advisory_lock_shared({Number})")
                ? regions.FirstOrDefault(region => !Ask($"select pg_try_advisory_lock({Number}, {RoomRegions.Codes.IndexOf(region)})"))
                : regions[0];
            if (taken == null)
            {
                _isInCharge = true;
                return null;
            }
            _isInCharge = hadFormer;
            Drop();
            return _isInCharge ? null : taken;
        }
        catch (DbException)
        {
            Drop();
            return _isInCharge ? null : regions[0];
        }
    }

    /// <inheritdoc cref="Store.Follow"/>
    public IDisposable? Follow(IReadOnlyList<string> regions)
    {
        var line = new NpgsqlConnection(_address);
        try
        {
            PostgresStore.Reach(line);
            foreach (string region in regions)
                Ask(line, $"select pg_try_advisory_lock_shared({Followers}, {RoomRegions.Codes.IndexOf(region)})");
            return line;
        }
        catch (DbException)
        {
            line.Dispose();
            return null;
        }
    }

    /// <summary>Leaves the regions to others for good.</summary>
    public void Dispose()
    {
        lock (_lock)
        {
            _isOver = true;
            Drop();
        }
    }

    /// <inheritdoc cref="Store.FindServed"/>
    public static IReadOnlyList<string> FindServed(Database database) => FindLocked(database, Number);

    /// <summary>Regions that somebody waits for.</summary>
    public static IReadOnlyList<string> FindFollowed(Database database) => FindLocked(database, Followers);

    static IReadOnlyList<string> FindLocked(Database database, int number) =>
        [
            .. database
                .Rows<long>(
                    $"""
                    select distinct objid::bigint from pg_locks join pg_database on pg_database.oid = database
                    where locktype = 'advisory' and classid = {number} and objsubid = 2 and datname = current_database()
                    """
                )
                .Select(place => RoomRegions.Codes[(int)place]),
        ];

    bool Ask(string sql) => Ask(_line!, sql);

    static bool Ask(NpgsqlConnection line, string sql)
    {
        using var command = new NpgsqlCommand(sql, line);
        return (bool)command.ExecuteScalar()!;
    }

    void Drop()
    {
        _line?.Dispose();
        _line = null;
    }
}
