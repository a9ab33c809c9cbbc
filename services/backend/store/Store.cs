using System.Diagnostics;

namespace Mercavia.Services;

/// <summary>Where the backend keeps everything: a file of SQLite for one machine, or a PostgreSQL for many servers.</summary>
abstract class Store : IDisposable
{
    /// <summary>How long a request tries to get through between others.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly Lock _line = new();

    /// <param name="address">A file, a connection string of PostgreSQL ("Host=…"), or null for a store in memory.</param>
    /// <exception cref="IOException">It can't be opened.</exception>
    public static Store Open(string? address, TimeProvider time, Action<string> log) =>
        address?.Contains("Host=", StringComparison.OrdinalIgnoreCase) == true
            ? new PostgresStore(address)
            : new SqliteStore(address, time, log);

    /// <summary>
    /// Runs work in one serializable transaction. If it collides with other work, it runs again from the start: so it may touch nothing
    /// but the database.
    /// </summary>
    /// <exception cref="StoreException">Nothing was done.</exception>
    public T Change<T>(Func<Database, T> work)
    {
        var watch = Stopwatch.StartNew();
        for (var attempt = 1; ; attempt++)
            try
            {
                if (attempt == 1)
                    return Try(work);
                // Whoever has been in another's way waits in line, or they would only go on pushing each other.
                lock (_line)
                    return Try(work);
            }
            catch (CollisionException e) when (watch.Elapsed < Patience && (!e.IsDuplicate || attempt < 5))
            {
                Thread.Sleep(e.IsOutage ? 200 : Random.Shared.Next(Math.Min(attempt, 10)));
            }
    }

    protected abstract T Try<T>(Func<Database, T> work);

    public abstract void Dispose();
}
