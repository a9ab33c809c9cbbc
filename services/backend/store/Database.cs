using Microsoft.Data.Sqlite;

namespace Mercavia.Services;

/// <summary>
/// The store's one connection. Statements are written as <c>$"select … where id = {id}"</c>: every hole becomes a parameter, never text.
/// </summary>
sealed class Database : IDisposable
{
    const string Tables = """
        create table if not exists account (
            id text primary key, entity text not null unique, name text, avatar text, language text,
            session blob, data_version integer not null default 0, created integer not null) strict;
        create table if not exists identity (
            kind text, key text, account text not null references account on delete cascade, primary key (kind, key)) strict;
        create table if not exists ticket (
            hash blob primary key, account text not null references account on delete cascade, expires integer not null) strict;
        create table if not exists sign_in_code (hash blob primary key, user text not null, expires integer not null) strict;
        create table if not exists player_data (
            account text references account on delete cascade, store integer, key text, value text not null, public integer not null,
            primary key (account, store, key)) strict;
        create table if not exists statistic (
            account text references account on delete cascade, name text, value integer not null, primary key (account, name)) strict;
        create table if not exists balance (
            account text references account on delete cascade, currency text, amount integer not null check (amount >= 0),
            primary key (account, currency)) strict;
        create table if not exists item (
            id text primary key, account text not null references account on delete cascade, item text not null,
            uses integer check (uses > 0), expires integer) strict;
        create index if not exists item_account on item (account);
        create table if not exists event (
            id integer primary key, account text not null references account on delete cascade, name text not null, body text not null,
            time integer not null) strict;
        create index if not exists event_account on event (account);
        create table if not exists file (
            id integer primary key, account text not null references account on delete cascade, name text not null, content blob not null,
            time integer not null) strict;
        create index if not exists file_account on file (account);
        create table if not exists match (id text primary key, entry text not null, open integer not null) strict;
        create index if not exists match_open on match (open) where open = 1;
        create table if not exists match_player (
            id integer primary key, account text not null references account on delete cascade,
            match text not null references match on delete cascade) strict;
        create index if not exists match_player_account on match_player (account);
        """;

    readonly SqliteConnection _connection;

    /// <exception cref="IOException">The file is locked, damaged or out of reach.</exception>
    public Database(string? path)
    {
        _connection = new SqliteConnection(
            new SqliteConnectionStringBuilder
            {
                DataSource = path ?? ":memory:",
                ForeignKeys = true,
                Pooling = false,
                DefaultTimeout = 5,
            }.ToString()
        );
        try
        {
            _connection.Open();
            using var command = _connection.CreateCommand();
            command.CommandText = "pragma journal_mode = wal;" + Tables;
            command.ExecuteNonQuery();
        }
        catch (SqliteException e)
        {
            _connection.Dispose();
            throw new IOException($"The store {path} can't be opened: {e.Message}", e);
        }
    }

    public SqliteTransaction Begin() => _connection.BeginTransaction(deferred: true);

    /// <summary>Marks a point in the present transaction; whatever changes after it is undone unless it's kept.</summary>
    public Changes Mark()
    {
        Run($"savepoint mark");
        return new Changes(this);
    }

    /// <summary>Changes since a mark.</summary>
    public sealed class Changes(Database database) : IDisposable
    {
        bool _kept;

        public void Keep() => _kept = true;

        public void Dispose()
        {
            if (!_kept)
                database.Run($"rollback to mark");
            database.Run($"release mark");
        }
    }

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    public int Run(FormattableString sql)
    {
        using var command = Command(sql);
        return command.ExecuteNonQuery();
    }

    public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var command = Command(sql);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>The first column of the first row, or null.</summary>
    public string? Text(FormattableString sql) => Rows(sql, row => row.IsDBNull(0) ? null : row.GetString(0)).FirstOrDefault();

    public long Number(FormattableString sql) => Rows(sql, row => row.IsDBNull(0) ? 0 : row.GetInt64(0)).FirstOrDefault();

    SqliteCommand Command(FormattableString sql)
    {
        var command = _connection.CreateCommand();
        var names = new object[sql.ArgumentCount];
        for (var i = 0; i < names.Length; i++)
        {
            names[i] = "@p" + i;
            command.Parameters.AddWithValue("@p" + i, sql.GetArgument(i) ?? DBNull.Value);
        }
        command.CommandText = string.Format(sql.Format, names);
        return command;
    }

    public void Dispose() => _connection.Dispose();
}
