namespace Mercavia.Services;

/// <summary>
/// Keeps a data folder to one program of a kind: one server, one game. The system takes the lock back when the process ends, however
/// that comes about.
/// </summary>
public sealed class FolderCharge : IDisposable
{
    readonly FileStream _lock;

    FolderCharge(FileStream file) => _lock = file;

    /// <summary>Null when another one is in charge.</summary>
    /// <param name="program">The kind of program, "server" for instance.</param>
    public static FolderCharge? Take(string folder, string program)
    {
        var path = Path.Combine(folder, program + ".lock");
        try
        {
            return new(new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }

    public void Dispose() => _lock.Dispose();
}
