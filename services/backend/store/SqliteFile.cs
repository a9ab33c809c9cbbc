using Microsoft.Data.Sqlite;

namespace Mercavia.Services;

/// <summary>The store's file, its last good copy beside it, and what became of damaged ones.</summary>
/// <param name="path">Null for a store in memory, which is never damaged.</param>
sealed class SqliteFile(string? path)
{
    const int Corrupt = 11;
    const int NoDatabase = 26;

    public const int Full = 13;
    public const int Duplicate = 2067;
    public const int DuplicateKey = 1555;

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is Corrupt or NoDatabase;

    /// <summary>Says how the file was when it was closed in order; gone while it's in use, and after a crash.</summary>
    string SealPath => path + ".closed";

    string CopyPath => path + ".copy";

    /// <summary>When the last good copy was made, in UTC; null when there is none.</summary>
    public DateTime? CopyTime => File.Exists(CopyPath) ? File.GetLastWriteTimeUtc(CopyPath) : null;

    public SqliteConnection Connect() => Open(path ?? ":memory:", "pragma journal_mode = wal; pragma synchronous = full");

    /// <summary>Bytes that the file takes, 0 without one.</summary>
    public long Size => File.Exists(path) ? new FileInfo(path).Length : 0;

    /// <summary>Notes that the file was closed in order, so that it needn't be read through before it's opened again.</summary>
    public void Seal()
    {
        // Whoever else has it open may still write.
        if (Size == 0 || File.Exists(path + "-wal"))
            return;
        try
        {
            File.WriteAllText(SealPath, Describe());
            CloseToOthers(SealPath);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Then the next start takes longer.
        }
    }

    /// <summary>Whether nobody has touched the file since it was closed in order. Asked once: from here on it's in use.</summary>
    public bool BreakSeal()
    {
        if (path == null || !File.Exists(SealPath))
            return false;
        bool holds = !File.Exists(path + "-wal") && File.ReadAllText(SealPath) == Describe();
        File.Delete(SealPath);
        return holds;
    }

    string Describe() => $"{Size} {File.GetLastWriteTimeUtc(path!):O}";

    /// <summary>What is wrong with the file; null when nothing is, or when there was never one.</summary>
    /// <exception cref="SqliteException">The file is locked or out of reach.</exception>
    public string? FindDamage()
    {
        if (path == null)
            return null;
        if (!File.Exists(path) || new FileInfo(path).Length == 0)
            return CopyTime == null ? null : "It is gone.";
        return Check(path);
    }

    /// <summary>Sets the file aside and puts the last good copy into its place. Tells what was done.</summary>
    public string Restore(DateTime now)
    {
        var aside = $"{path}.damaged-{now:yyyyMMdd-HHmmss}";
        foreach (var end in (string[])["", "-wal", "-shm"])
            if (File.Exists(path + end))
                File.Move(path + end, aside + end, overwrite: true);
        if (CopyTime is not { } time)
            return $"It was set aside as {aside}, and a new one begins.";
        if (Check(CopyPath) is { } damage)
        {
            File.Move(CopyPath, aside + ".copy", overwrite: true);
            return $"It was set aside as {aside}, and so was its copy: {damage} A new one begins.";
        }
        File.Copy(CopyPath, path + ".new", overwrite: true);
        File.Move(path + ".new", path!);
        return $"It was set aside as {aside}, and the copy of {time:yyyy-MM-dd HH:mm:ss} UTC took its place.";
    }

    /// <summary>Copies the file while it's in use. Only a sound copy replaces the last one.</summary>
    public void Copy()
    {
        var fresh = CopyPath + ".new";
        File.Delete(fresh);
        try
        {
            using (var source = Open(path!))
            using (var target = Open(fresh))
                source.BackupDatabase(target);
            if (Check(fresh) is { } damage)
                throw new IOException(damage);
            File.Move(fresh, CopyPath, overwrite: true);
        }
        finally
        {
            File.Delete(fresh); // half a copy on a full disk
        }
    }

    static string? Check(string path)
    {
        try
        {
            using var connection = Open(path);
            using var command = new SqliteCommand("pragma quick_check(1)", connection);
            return command.ExecuteScalar() is string answer and not "ok" ? answer + "." : null;
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return e.Message;
        }
    }

    /// <summary>What players write, and where they can be reached, is for the server's own user.</summary>
    static void CloseToOthers(string path)
    {
        foreach (var file in ((string[])["", "-wal", "-shm"]).Select(end => path + end).Where(File.Exists))
            OwnerOnly.Close(file);
    }

    static SqliteConnection Open(string path, string setup = "")
    {
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = path,
            ForeignKeys = true,
            Pooling = false,
            DefaultTimeout = 5,
        };
        var connection = new SqliteConnection(settings.ToString());
        try
        {
            connection.Open();
            CloseToOthers(path);
            using var command = new SqliteCommand(setup, connection);
            command.ExecuteNonQuery();
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }
}
