using System.Data.Common;
using Npgsql;

namespace Mercavia.Services;

/// <summary>
/// Tells which server is in charge of a PostgreSQL. The database keeps that for as long as the server's line to it lasts, so it needs no clock,
/// and frees it when the process ends, however that happens.
/// </summary>
sealed class PostgresCharge(NpgsqlConnectionStringBuilder settings) : IDisposable
{
    const int Number = 17301;

    // A machine that vanishes says nothing: the database has to ask.
    const string Questions = "-c tcp_keepalives_idle=10 -c tcp_keepalives_interval=5 -c tcp_keepalives_count=2";

    readonly string _address = new NpgsqlConnectionStringBuilder(settings.ConnectionString)
    {
        Pooling = false,
        Options = Questions,
    }.ConnectionString;

    NpgsqlConnection? _line;

    /// <summary>False when another server is. True also while the database can't tell.</summary>
    public bool Take()
    {
        try
        {
            if (_line != null)
                try
                {
                    Ask("select true");
                    return true;
                }
                catch (DbException)
                {
                    Drop();
                }
            _line = new NpgsqlConnection(_address);
            _line.Open();
            if (Ask($"select pg_try_advisory_lock({Number})"))
                return true;
            Drop();
            return false;
        }
        catch (DbException)
        {
            Drop();
            return true;
        }
    }

    bool Ask(string sql)
    {
        using var command = new NpgsqlCommand(sql, _line);
        return (bool)command.ExecuteScalar()!;
    }

    void Drop()
    {
        _line?.Dispose();
        _line = null;
    }

    public void Dispose() => Drop();
}
