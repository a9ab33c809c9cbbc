using System.Data;
using System.Data.Common;
using System.Diagnostics;
using Npgsql;

namespace Mercavia.Services;

/// <summary>A PostgreSQL, for those who have one anyway, or more players than a file serves well.</summary>
sealed class PostgresStore : Store
{
    /// <summary>Seconds after which a database that says nothing is out of reach.</summary>
    const int ConnectLimit = 5,
        AnswerLimit = 10;

    readonly NpgsqlDataSource _source;
    readonly string _patientAddress;
    readonly PostgresCharge _charge;
    readonly Outage _outage;

    // Those who wait for a connection wait here: it's no outage when there are many.
    readonly SemaphoreSlim _places;

    /// <exception cref="IOException">It is out of reach, or belongs to a newer version.</exception>
    public PostgresStore(string address, TimeProvider time, Action<string> log)
        : base(time, log)
    {
        _outage = new Outage(log);
        try
        {
            var settings = new NpgsqlConnectionStringBuilder(Complete(address))
            {
                MaxAutoPrepare = 200,
                AutoPrepareMinUsages = 2,
                Timeout = ConnectLimit,
                CommandTimeout = AnswerLimit,
                CancellationTimeout = -1,
            };
            // Reading a small table whole would collide with everybody who writes there.
            // That looks dear to it, and compiling a query would take longer than all else.
            settings.Options = $"{settings.Options} -c enable_seqscan=off -c jit=off".Trim();
            // More at once only get in each other's way: 64 did half as much as 16.
            settings.MaxPoolSize = Math.Min(settings.MaxPoolSize, Math.Max(16, 2 * Environment.ProcessorCount));
            _places = new SemaphoreSlim(settings.MaxPoolSize);
            _charge = new PostgresCharge(settings);
            _source = NpgsqlDataSource.Create(settings);
            // New tables may take their time.
            _patientAddress = new NpgsqlConnectionStringBuilder(settings.ConnectionString)
            {
                Pooling = false,
                CommandTimeout = 0,
            }.ConnectionString;
            InTurn(database =>
            {
                FollowClock(database);
                StoreSteps.Check(database, StoreSteps.ForPostgres);
            });
        }
        catch (Exception e) when (e is DbException or StoreException or ArgumentException)
        {
            _source?.Dispose();
            throw CannotOpen(e);
        }
    }

    public override void Open()
    {
        try
        {
            InTurn(database => StoreSteps.Apply(database, StoreSteps.ForPostgres));
        }
        catch (Exception e) when (e is DbException or StoreException)
        {
            throw CannotOpen(e);
        }
    }

    static IOException CannotOpen(Exception e) => new($"The store can't be opened: {e.Message}", e);

    /// <summary>Works in one transaction, while other servers that start wait.</summary>
    void InTurn(Action<Database> work)
    {
        using var connection = new NpgsqlConnection(_patientAddress);
        Reach(connection);
        Execute(connection, "select pg_advisory_lock(17300)");
        using var transaction = connection.BeginTransaction();
        work(new Work(connection));
        transaction.Commit();
    }

    public override string? TakeCharge(IReadOnlyList<string> regions) => _charge.Take(regions);

    public override IReadOnlyList<string> FindServed() => Change(PostgresCharge.FindServed);

    public override IDisposable? Follow(IReadOnlyList<string> regions) => _charge.Follow(regions);

    public override bool GiveWay(IReadOnlyList<string> regions)
    {
        if (!Change(PostgresCharge.FindFollowed).Intersect(regions).Any())
            return false;
        _charge.Dispose();
        return true;
    }

    protected override T Try<T>(Func<Database, T> work)
    {
        _places.Wait();
        try
        {
            _outage.Check();
            var asked = Stopwatch.GetTimestamp();
            try
            {
                var result = Run(work);
                _outage.End();
                return result;
            }
            catch (CollisionException e) when (e.IsOutage)
            {
                _outage.Note(e, asked);
                throw;
            }
            catch
            {
                _outage.End();
                throw;
            }
        }
        finally
        {
            _places.Release();
        }
    }

    T Run<T>(Func<Database, T> work)
    {
        try
        {
            using var connection = _source.CreateConnection();
            Reach(connection);
            var database = new Work(connection);
            try
            {
                database.Begin();
                FollowClock(database);
                var result = work(database);
                if (database.IsUndone)
                    Execute(connection, "rollback");
                else
                    database.Commit();
                return result;
            }
            // One that doesn't answer has nothing to take back, either.
            catch (Exception e) when (e is not StoreException { IsOutage: true })
            {
                if (connection.FullState == ConnectionState.Open)
                    Execute(connection, "rollback");
                throw;
            }
        }
        catch (DbException e)
        {
            throw Explain(e);
        }
    }

    /// <summary>Opens a line.</summary>
    /// <exception cref="DbException">Also for one that breaks as it's made, which isn't always told as a fault of the database.</exception>
    public static void Reach(NpgsqlConnection line)
    {
        try
        {
            line.Open();
        }
        catch (Exception e) when (e is IOException or TimeoutException)
        {
            throw new NpgsqlException(e.Message, e);
        }
    }

    /// <summary>Without that it would look for Kerberos first, and complain where there is none. Whoever has one can say so.</summary>
    public static string Complete(string address) => "GSS Encryption Mode=Disable;" + address;

    /// <summary>All servers of the store go by its own clock.</summary>
    void FollowClock(Database database) => (Time as StoreClock)?.Follow(() => database.First<DateTime>($"select clock_timestamp()"));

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
            PostgresErrorCodes.AdminShutdown or PostgresErrorCodes.CrashShutdown => new CollisionException(e) { IsOutage = true },
            PostgresErrorCodes.DiskFull => new StoreException(e.Message, e) { IsFull = true },
            _ when e.IsTransient => new CollisionException(e) { IsOutage = true },
            _ => new StoreException(e.Message, e),
        };

    public override void Dispose()
    {
        _charge.Dispose();
        _source.Dispose();
        _places.Dispose();
        base.Dispose();
    }

    /// <summary>Every journey to the server costs more than the work there, so statements that can wait go together.</summary>
    sealed class Work(NpgsqlConnection connection) : Database
    {
        readonly List<NpgsqlBatchCommand> _waiting = [];

        public void Begin() => WriteLater("begin isolation level serializable", []);

        public void Commit() => Write("commit", []);

        protected override int Write(string sql, List<object> values)
        {
            if (_waiting.Count + values.Count == 0)
            {
                // Only here several statements may stand in one text, as in the steps that make the tables.
                using var command = new NpgsqlCommand(sql, connection);
                return command.ExecuteNonQuery();
            }
            using var batch = Prepare(sql, values);
            batch.ExecuteNonQuery();
            return (int)batch.BatchCommands[^1].RecordsAffected;
        }

        protected override int WriteLater(string sql, List<object> values)
        {
            _waiting.Add(Command(sql, values));
            return 0;
        }

        protected override DbDataReader Read(string sql, List<object> values) => Prepare(sql, values).ExecuteReader();

        NpgsqlBatch Prepare(string sql, List<object> values)
        {
            var batch = new NpgsqlBatch(connection);
            foreach (var command in _waiting)
                batch.BatchCommands.Add(command);
            _waiting.Clear();
            batch.BatchCommands.Add(Command(sql, values));
            return batch;
        }

        static NpgsqlBatchCommand Command(string sql, List<object> values)
        {
            var command = new NpgsqlBatchCommand(sql);
            foreach (var value in values)
                command.Parameters.Add(new NpgsqlParameter { Value = value });
            return command;
        }

        protected override StoreException Explain(DbException e) => PostgresStore.Explain(e);
    }
}
