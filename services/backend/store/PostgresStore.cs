using System.Data;
using System.Data.Common;
using Npgsql;

namespace Mercavia.Services;

/// <summary>A PostgreSQL, which several servers may share.</summary>
sealed class PostgresStore : Store
{
    readonly NpgsqlDataSource _source;

    /// <exception cref="IOException">It is out of reach, or its tables can't be brought up to date.</exception>
    public PostgresStore(string address)
    {
        try
        {
            var settings = new NpgsqlConnectionStringBuilder(address) { MaxAutoPrepare = 200, AutoPrepareMinUsages = 2 };
            // Reading a small table whole would collide with everybody who writes there.
            settings.Options = $"{settings.Options} -c enable_seqscan=off".Trim();
            _source = NpgsqlDataSource.Create(settings);
            using var connection = _source.OpenConnection();
            // Servers that start together take turns here.
            Execute(connection, "select pg_advisory_lock(17300)");
            using (var transaction = connection.BeginTransaction())
            {
                StoreSteps.Apply(new Work(connection), StoreSteps.ForPostgres);
                transaction.Commit();
            }
            Execute(connection, "select pg_advisory_unlock(17300)");
        }
        catch (Exception e) when (e is DbException or StoreException or ArgumentException)
        {
            _source?.Dispose();
            throw new IOException($"The store can't be opened: {e.Message}", e);
        }
    }

    protected override T Try<T>(Func<Database, T> work)
    {
        try
        {
            using var connection = _source.OpenConnection();
            using var transaction = connection.BeginTransaction(IsolationLevel.Serializable);
            var database = new Work(connection);
            var result = work(database);
            if (!database.IsUndone)
                transaction.Commit();
            return result;
        }
        catch (DbException e)
        {
            throw Explain(e);
        }
    }

    static void Execute(NpgsqlConnection connection, string sql)
    {
        using var command = new NpgsqlCommand(sql, connection);
        command.ExecuteNonQuery();
    }

    static StoreException Explain(DbException e) =>
        e.SqlState switch
        {
            PostgresErrorCodes.SerializationFailure or PostgresErrorCodes.DeadlockDetected => new CollisionException(e),
            PostgresErrorCodes.UniqueViolation => new CollisionException(e) { IsDuplicate = true },
            _ when e.IsTransient => new CollisionException(e) { IsOutage = true },
            _ => new StoreException(e.Message, e),
        };

    public override void Dispose() => _source.Dispose();

    sealed class Work(NpgsqlConnection connection) : Database
    {
        protected override DbCommand Prepare(string sql, List<object> values)
        {
            var command = new NpgsqlCommand(sql, connection);
            foreach (var value in values)
                command.Parameters.Add(new NpgsqlParameter { Value = value });
            return command;
        }

        protected override StoreException Explain(DbException e) => PostgresStore.Explain(e);
    }
}
