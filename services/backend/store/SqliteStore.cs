using System.Data.Common;
using System.Runtime.ExceptionServices;
using Microsoft.Data.Sqlite;

namespace Mercavia.Services;

/// <summary>
/// A file that one process uses over one connection. Requests that wait for each other share a transaction, so that the disk has to
/// confirm only once for all of them.
/// </summary>
sealed class SqliteStore : Store
{
    static readonly TimeSpan FirstCopy = TimeSpan.FromMinutes(1);
    static readonly TimeSpan CopyPause = TimeSpan.FromMinutes(10);

    /// <summary>Bytes of a file that is copied within a second or two. At the end of a larger one the last copy has to do.</summary>
    const long Large = 256 << 20;

    readonly SqliteFile _file;
    readonly Action<string> _log;
    readonly List<Job> _waiting = [];
    readonly Lock _turn = new();
    readonly string? _path;
    ITimer? _copying;
    Work? _work;
    bool _isBusy,
        _isSound;
    bool _changed = true;

    /// <param name="path">Null for a store in memory.</param>
    public SqliteStore(string? path, TimeProvider time, Action<string> log)
        : base(time, log)
    {
        _path = path;
        _file = new SqliteFile(path);
        _log = log;
        (Time as StoreClock)?.FollowMachine();
    }

    public override void Open()
    {
        try
        {
            _work = OpenFile();
        }
        catch (Exception e) when (e is SqliteException or StoreException)
        {
            throw new IOException($"The store {_path} can't be opened: {e.Message}", e);
        }
        _isSound = true;
        if (_path != null)
            _copying = Time.CreateTimer(_ => Copy(), null, FirstCopy, CopyPause);
    }

    /// <summary>
    /// Opens the file and brings its tables up to date. A damaged file gives way to its last good copy; to find that out it's read through,
    /// unless it was closed in order.
    /// </summary>
    Work OpenFile()
    {
        if (_file.BreakSeal())
            try
            {
                return OpenFile(damage: null);
            }
            catch (SqliteException e) when (SqliteFile.IsDamage(e))
            {
                // A fault of the disk, since nobody has written there.
            }
        return OpenFile(_file.FindDamage());
    }

    Work OpenFile(string? damage)
    {
        if (damage != null)
            _log($"The store is damaged: {damage} {_file.Restore(Time.GetUtcNow().UtcDateTime)}");
        var connection = _file.Connect();
        try
        {
            var work = new Work(connection);
            work.Command("begin immediate");
            StoreSteps.Apply(work, StoreSteps.ForSqlite);
            if (damage != null)
                work.Run($"insert into mishap (time, copied) values ({Time.GetUtcNow().UtcDateTime}, {_file.CopyTime})");
            work.Command("commit");
            return work;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    protected override T Try<T>(Func<Database, T> work)
    {
        (Time as StoreClock)?.FollowMachine();
        var job = new Job<T>(work);
        lock (_waiting)
        {
            _waiting.Add(job);
            if (_isBusy)
                job.Turn.Reset();
            _isBusy = true;
        }
        job.Turn.Wait();
        if (!job.IsDone)
            lock (_turn)
                RunWaiting();
        job.Failure?.Throw();
        return job.Result!;
    }

    /// <summary>Runs everything that waits, on the thread of the first; the first of those who came meanwhile goes on.</summary>
    void RunWaiting()
    {
        Job[] jobs;
        lock (_waiting)
        {
            jobs = [.. _waiting];
            _waiting.Clear();
        }
        try
        {
            Run(jobs);
        }
        finally
        {
            lock (_waiting)
            {
                _isBusy = _waiting.Count > 0;
                if (_isBusy)
                    _waiting[0].Turn.Set();
            }
            foreach (var job in jobs)
                job.Turn.Set();
        }
    }

    void Run(Job[] jobs)
    {
        // What one of them did may have spoilt it for all: only that one shall fail.
        if (RunTogether(jobs) is { } trouble)
            foreach (var job in jobs)
                if ((jobs.Length == 1 ? trouble : RunTogether([job])) is { } own)
                    job.Fail(own);
        if (jobs.Any(job => job.Failure?.SourceException.InnerException is SqliteException e && SqliteFile.IsDamage(e)))
            Reopen();
    }

    /// <summary>Null when the transaction holds; else nothing was done.</summary>
    DbException? RunTogether(Job[] jobs)
    {
        var work = _work!;
        try
        {
            work.Command("begin");
            foreach (var job in jobs)
            {
                work.Command("savepoint job");
                if (!job.Run(work))
                    work.Command("rollback to job");
                work.Command("release job");
            }
            work.Command("commit");
            _changed |= jobs.Any(job => job.HasChanged);
            return null;
        }
        catch (SqliteException e)
        {
            try
            {
                work.Command("rollback");
            }
            catch (SqliteException)
            {
                // A full disk may have ended the transaction already.
            }
            return e;
        }
    }

    static StoreException Explain(DbException e) =>
        e is SqliteException { SqliteExtendedErrorCode: SqliteFile.Duplicate or SqliteFile.DuplicateKey }
            ? new CollisionException(e) { IsDuplicate = true }
            : new StoreException(e.Message, e) { IsFull = e is SqliteException { SqliteErrorCode: SqliteFile.Full } };

    void Reopen()
    {
        _work!.Dispose();
        try
        {
            _work = OpenFile();
        }
        catch (Exception e) when (e is SqliteException or StoreException or IOException)
        {
            _isSound = false;
            _log($"The store can't be opened again: {e.Message}");
        }
    }

    /// <summary>Keeps a copy of the store as it is now.</summary>
    void Copy()
    {
        lock (_turn)
        {
            if (!_changed)
                return;
            _changed = false;
        }
        try
        {
            _file.Copy();
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            // That may be the file's own fault.
            _isSound = false;
            _log($"The store can't be copied: {e.Message}");
        }
    }

    public override void Dispose()
    {
        _copying?.Dispose();
        if (_copying != null && (_file.Size < Large || _file.CopyTime == null))
            Copy();
        lock (_turn)
            _work?.Dispose();
        if (_isSound)
            _file.Seal();
        base.Dispose();
    }

    abstract class Job
    {
        /// <summary>Open when the job is done, or when its thread is to do all that waits.</summary>
        public ManualResetEventSlim Turn { get; } = new(true);

        public bool IsDone { get; protected set; }

        public bool HasChanged { get; protected set; }

        public ExceptionDispatchInfo? Failure { get; protected set; }

        /// <summary>False when what it wrote must not stay.</summary>
        public abstract bool Run(Work database);

        public void Fail(DbException e) => Failure ??= ExceptionDispatchInfo.Capture(Explain(e));
    }

    sealed class Job<T>(Func<Database, T> work) : Job
    {
        public T? Result { get; private set; }

        public override bool Run(Work database)
        {
            IsDone = true;
            Failure = null;
            database.Begin();
            try
            {
                Result = work(database);
                HasChanged = database.HasChanged && !database.IsUndone;
                return !database.IsUndone;
            }
            catch (Exception e)
            {
                Failure = ExceptionDispatchInfo.Capture(e);
                return false;
            }
        }
    }

    sealed class Work(SqliteConnection connection) : Database, IDisposable
    {
        /// <summary>Letters or bytes of all its values, with which a statement is kept.</summary>
        const int MostKept = 8 << 10;

        /// <summary>Preparing a statement costs more than running it.</summary>
        readonly Dictionary<string, SqliteCommand> _commands = [];

        /// <summary>Those with long values, which they hold for as long as they are there.</summary>
        readonly List<SqliteCommand> _long = [];

        public void Begin()
        {
            Start();
            _long.ForEach(command => command.Dispose());
            _long.Clear();
        }

        public void Command(string sql) => Prepare(sql, []).ExecuteNonQuery();

        protected override int Write(string sql, List<object> values) => Prepare(sql, values).ExecuteNonQuery();

        protected override SqliteDataReader Read(string sql, List<object> values) => Prepare(sql, values).ExecuteReader();

        SqliteCommand Prepare(string sql, List<object> values)
        {
            bool isLong = values.Sum(value => value is string text ? text.Length : (value as byte[])?.Length ?? 0) > MostKept;
            if (isLong || !_commands.TryGetValue(sql, out var command))
            {
                if (_commands.Count > 1000)
                    Forget();
                command = new SqliteCommand(sql, connection);
                for (var i = 1; i <= values.Count; i++)
                    command.Parameters.Add(new SqliteParameter("$" + i, null));
                if (isLong)
                    _long.Add(command);
                else
                    _commands[sql] = command;
            }
            for (var i = 0; i < values.Count; i++)
                command.Parameters[i].Value = values[i];
            return command;
        }

        protected override StoreException Explain(DbException e) => SqliteStore.Explain(e);

        void Forget()
        {
            foreach (var command in _commands.Values.Concat(_long))
                command.Dispose();
            _commands.Clear();
            _long.Clear();
        }

        public void Dispose()
        {
            Forget();
            connection.Dispose();
        }
    }
}
