using System.Diagnostics;

namespace Mercavia.Services;

/// <summary>Where the backend keeps everything: a file of SQLite, or a PostgreSQL.</summary>
/// <param name="time">By which all that is kept there goes.</param>
/// <param name="log">As in <see cref="Outage"/> and <see cref="FullDisk"/>.</param>
abstract class Store(TimeProvider time, Action<string> log) : IDisposable
{
    /// <summary>How long a request tries to get through between others.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Times that a request collides with others before it has the store for itself.</summary>
    const int Collisions = 2;

    readonly ReaderWriterLockSlim _way = new();
    readonly FullDisk _disk = new(time, log);

    /// <param name="address">A file, a connection string of PostgreSQL ("Host=…"), or null for a store in memory.</param>
    /// <param name="time">Null for a <see cref="StoreClock"/>.</param>
    /// <param name="machine">This machine's clocks.</param>
    /// <exception cref="IOException">It is out of reach.</exception>
    public static Store Find(string? address, TimeProvider? time, TimeProvider machine, Action<string> log)
    {
        time ??= new StoreClock(machine, log);
        return address?.Contains("Host=", StringComparison.OrdinalIgnoreCase) == true
            ? new PostgresStore(address, time, log)
            : new SqliteStore(address, time, log);
    }

    public TimeProvider Time => time;

    /// <summary>
    /// Brings its tables up to date: no earlier version can open the store from here on. Before that only the regions' servers can be asked for.
    /// </summary>
    /// <exception cref="IOException">It can't be done. Nothing has changed.</exception>
    public abstract void Open();

    /// <summary>
    /// Runs work in one serializable transaction. If it collides with other work, it runs again from the start: so it may touch nothing
    /// but the database.
    /// </summary>
    /// <exception cref="StoreException">Nothing was done.</exception>
    public T Change<T>(Func<Database, T> work)
    {
        var watch = Stopwatch.StartNew();
        for (int attempt = 1, collisions = 0; ; attempt++)
            try
            {
                if (collisions < Collisions)
                {
                    _way.EnterReadLock();
                    try
                    {
                        return Attempt(work);
                    }
                    finally
                    {
                        _way.ExitReadLock();
                    }
                }
                // Whoever lets others go on pushing him never gets through.
                _way.EnterWriteLock();
                try
                {
                    return Attempt(work);
                }
                finally
                {
                    _way.ExitWriteLock();
                }
            }
            // Who has only waited for his turn hasn't tried yet.
            catch (CollisionException e)
                when ((watch.Elapsed < Patience || !e.IsOutage && collisions < 3 * Collisions) && (!e.IsDuplicate || attempt < 5))
            {
                collisions += e.IsOutage ? 0 : 1;
                Thread.Sleep(e.IsOutage ? 200 : Random.Shared.Next(Math.Min(attempt, 10)));
            }
    }

    /// <summary>
    /// Makes this process the only one that lets people play in these regions, or finds out whether it still is. Null when it is; otherwise the
    /// region that another one has. Call it every few seconds.
    /// </summary>
    public virtual string? TakeCharge(IReadOnlyList<string> regions) => null;

    /// <summary>Tells the servers in charge of these regions, until it's disposed, that this process gets ready to follow them.</summary>
    public virtual IDisposable? Follow(IReadOnlyList<string> regions) => null;

    /// <summary>Leaves the regions to a process that gets ready to follow. False when none does, or none any more.</summary>
    public virtual bool GiveWay(IReadOnlyList<string> regions) => false;

    /// <summary>Regions that have a server at present.</summary>
    public virtual IReadOnlyList<string> FindServed() => RoomRegions.Codes;

    T Attempt<T>(Func<Database, T> work)
    {
        bool hasChanged = false;
        try
        {
            var result = Try(database =>
            {
                var done = work(database);
                hasChanged = database is { HasChanged: true, IsUndone: false };
                return done;
            });
            if (hasChanged)
                _disk.End();
            return result;
        }
        catch (StoreException e) when (e.IsFull)
        {
            _disk.Note(e);
            throw;
        }
    }

    protected abstract T Try<T>(Func<Database, T> work);

    public virtual void Dispose() => _way.Dispose();
}
