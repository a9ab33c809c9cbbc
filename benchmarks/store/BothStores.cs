using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>Runs the same on an empty store of each kind.</summary>
static class BothStores
{
    public const string Postgres = "PostgreSQL";

    /// <param name="measure">Takes the kind's name and the address of the store.</param>
    public static object Run<T>(Func<string, string, T> measure)
    {
        CloudFunctions.Register(typeof(ChipFunctions));
        var folder = Directory.CreateTempSubdirectory("mercavia-store-");
        try
        {
            var sqlite = measure("SQLite", Path.Combine(folder.FullName, "backend.db"));
            using var server = new PostgresServer();
            return new { sqlite, postgres = measure(Postgres, server.Address) };
        }
        finally
        {
            folder.Delete(true);
        }
    }
}
