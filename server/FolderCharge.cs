namespace Mercavia.Server;

/// <summary>Keeps a data folder to one server. The system takes the lock back when the process ends, however that comes about.</summary>
sealed class FolderCharge : IDisposable
{
    readonly FileStream _lock;

    FolderCharge(FileStream file) => _lock = file;

    /// <summary>Null when another server is in charge.</summary>
    public static FolderCharge? Take(string folder)
    {
        var path = Path.Combine(folder, "server.lock");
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
