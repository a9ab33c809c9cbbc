using System.Data.Common;
using Microsoft.Data.Sqlite;
using Npgsql;
using NpgsqlTypes;

namespace Mercavia.Services;

/// <summary>Moves everything from a file into a PostgreSQL, for a server that has outgrown the file.</summary>
public static class StoreMove
{
    /// <summary>A server puts its residents into any database.</summary>
    static readonly string CountPlayers =
        $"select count(*) from account where id not in ('{string.Join("', '", Residents.All.Select(resident => resident.Id))}')";

    /// <summary>Fills an empty database. No server takes the file any more: whoever played on there would lose that at the next start.</summary>
    /// <param name="address">As in <see cref="BackendService"/>.</param>
    /// <returns>How many players have moved.</returns>
    /// <exception cref="IOException">
    /// A server still uses the file, one of the two can't be read, or the database has players already. Nothing was moved.
    /// </exception>
    public static long Run(string file, string address)
    {
        if (!File.Exists(file))
            throw new IOException($"There is no {file}.");
        var folder = Path.GetDirectoryName(Path.GetFullPath(file))!;
        using var charge = FolderCharge.Take(folder, "server")
            ?? throw new IOException($"A server is in charge of {folder}: stop it first. Nothing was moved.");
        // Both have the newest tables then.
        using (
            Store from = new SqliteStore(file, TimeProvider.System, _ => { }),
                to = new PostgresStore(address, TimeProvider.System, _ => { })
        )
        {
            from.Open();
            to.Open();
        }
        try
        {
            using var source = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
            source.Open();
            using var target = new NpgsqlConnection(PostgresStore.Complete(address));
            target.Open();
            using var transaction = target.BeginTransaction();
            if (Ask(target, CountPlayers) is > 0 and var there)
                throw new IOException($"The database has {there} players already. Only an empty one can be filled.");
            var tables = Order(source);
            // What falls due regularly was planned there, too.
            Ask(target, $"truncate {string.Join(", ", tables.Select(Quote))}");
            tables.ForEach(table => Copy(source, target, table));
            var moved = Ask(target, CountPlayers);
            transaction.Commit();
            using var mark = new SqliteCommand($"insert into step (name) values ('{StoreSteps.Moved}')", source);
            mark.ExecuteNonQuery();
            return moved;
        }
        catch (DbException e)
        {
            throw new IOException($"The players can't be moved: {e.Message}", e);
        }
    }

    /// <summary>Tables after all those to which their rows refer.</summary>
    static List<string> Order(SqliteConnection source)
    {
        var waiting = Read(source, "select name from sqlite_master where type = 'table' and name not like 'sqlite_%' and name <> 'step'");
        var ordered = new List<string>();
        while (waiting.Count > 0)
        {
            var next = waiting.First(table =>
                Read(source, $"select \"table\" from pragma_foreign_key_list('{table}')")
                    .TrueForAll(other => other == table || ordered.Contains(other))
            );
            ordered.Add(next);
            waiting.Remove(next);
        }
        return ordered;
    }

    static List<string> Read(SqliteConnection source, string sql)
    {
        using var command = new SqliteCommand(sql, source);
        using var reader = command.ExecuteReader();
        var names = new List<string>();
        while (reader.Read())
            names.Add(reader.GetString(0));
        return names;
    }

    static void Copy(SqliteConnection source, NpgsqlConnection target, string table)
    {
        using var command = new SqliteCommand($"select * from {Quote(table)}", source);
        using var reader = command.ExecuteReader();
        string[] columns = [.. Enumerable.Range(0, reader.FieldCount).Select(reader.GetName)];
        using (
            var writer = target.BeginBinaryImport(
                $"copy {Quote(table)} ({string.Join(", ", columns.Select(Quote))}) from stdin (format binary)"
            )
        )
        {
            while (reader.Read())
            {
                writer.StartRow();
                for (var i = 0; i < columns.Length; i++)
                    switch (reader.GetValue(i))
                    {
                        case DBNull:
                            writer.WriteNull();
                            break;
                        case long number:
                            writer.Write(number, NpgsqlDbType.Bigint);
                            break;
                        case byte[] bytes:
                            writer.Write(bytes, NpgsqlDbType.Bytea);
                            break;
                        case var text:
                            writer.Write((string)text, NpgsqlDbType.Text);
                            break;
                    }
            }
            writer.Complete();
        }
        // New rows are numbered from there.
        foreach (var column in columns)
            if (
                Ask(
                    target,
                    $"select count(*) from pg_attribute where attrelid = '{Quote(table)}'::regclass and attname = '{column}' and attidentity <> ''"
                ) > 0
            )
                Ask(
                    target,
                    $"select setval(pg_get_serial_sequence('{Quote(table)}', '{column}'), coalesce(max({Quote(column)}), 0) + 1, false) from {Quote(table)}"
                );
    }

    static long Ask(NpgsqlConnection target, string sql)
    {
        using var command = new NpgsqlCommand(sql, target);
        return command.ExecuteScalar() as long? ?? 0;
    }

    static string Quote(string name) => $"\"{name}\"";
}
