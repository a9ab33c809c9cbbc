using Mercavia.Services;
using Npgsql;

namespace Mercavia.Benchmarks;

/// <summary>A fresh store whose clock jumps now and then, by minutes or weeks, and is right again some seconds later.</summary>
sealed class JumpingClocks : IDisposable
{
    const int Hour = 60 * 60;

    readonly PostgresServer? _postgres;
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;

    /// <param name="isShared">Two servers have a PostgreSQL; else one has a file.</param>
    public JumpingClocks(bool isShared)
    {
        Machines = [.. Enumerable.Range(0, isShared ? 2 : 1).Select(_ => new Machine())];
        Store = Path.Combine(_folder, ServerNote.Store);
        if (!isShared)
            return;
        _postgres = new PostgresServer();
        // The function that is found first replaces the database's own.
        Execute(
            """
            create schema game;
            create table game.error (seconds integer);
            insert into game.error values (0);
            create function game.clock_timestamp() returns timestamptz language sql as
            'select pg_catalog.clock_timestamp() + seconds * interval ''1 second'' from game.error';
            """
        );
        Store = _postgres.Address + ";Search Path=game,pg_catalog";
    }

    /// <summary>As <see cref="BackendService"/> takes it.</summary>
    public string Store { get; }

    /// <summary>One for each server.</summary>
    public IReadOnlyList<TimeProvider> Machines { get; }

    /// <summary>How often the store's clock has jumped away.</summary>
    public int Count { get; private set; }

    /// <summary>Goes on until it is ended.</summary>
    public void Jump(CancellationToken end)
    {
        while (!end.WaitHandle.WaitOne(Random.Shared.Next(5_000, 30_000)))
        {
            Count++;
            int most = Random.Shared.GetItems([Hour, 40 * 24 * Hour], 1)[0];
            Set(() => Random.Shared.GetItems([-1, 1], 1)[0] * Random.Shared.Next(60, most));
            end.WaitHandle.WaitOne(Random.Shared.Next(1_000, 40_000));
            Set(() => 0);
        }
    }

    void Set(Func<int> error)
    {
        foreach (var machine in Machines.Cast<Machine>())
            machine.Error = error();
        if (_postgres != null)
            Execute($"update game.error set seconds = {error()}");
    }

    void Execute(string sql)
    {
        using var source = NpgsqlDataSource.Create(_postgres!.Address);
        using var command = source.CreateCommand(sql);
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        _postgres?.Dispose();
        Directory.Delete(_folder, true);
    }

    sealed class Machine : TimeProvider
    {
        /// <summary>By how many seconds its clock is ahead.</summary>
        public volatile int Error;

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddSeconds(Error);
    }
}
