using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Files of the backend's catalogue that were read on this machine. What lies at an address never changes, so they are good until nobody has
/// wanted them for a week.
/// </summary>
public sealed class UserGeneratedContentCache(World world, string folder)
{
    static readonly TimeSpan LifeTime = TimeSpan.FromHours(168);

    readonly string _folder = Path.Combine(DataSaver.PersistentDataPath, "UserGeneratedContent", "Cache", folder);

    DateTime Now => world.Time.GetUtcNow().UtcDateTime;

    /// <summary>Forgets what has lain here for too long.</summary>
    public void Initialize() =>
        Try(() =>
        {
            if (Directory.Exists(_folder))
                foreach (var file in new DirectoryInfo(_folder).GetFiles())
                    if (Now - file.LastWriteTimeUtc > LifeTime)
                        file.Delete();
        });

    public void Add(string address, byte[] content)
    {
        if (FindPath(address) is { } path)
            Try(() =>
            {
                DataSaver.WriteAllBytes(path, content);
                File.SetLastWriteTimeUtc(path, Now);
            });
    }

    /// <summary>Null where it has to be asked for.</summary>
    public byte[]? Find(string address)
    {
        byte[]? content = null;
        if (FindPath(address) is { } path && File.Exists(path))
            Try(() =>
            {
                content = File.ReadAllBytes(path);
                // Many systems don't note when a file was read.
                File.SetLastWriteTimeUtc(path, Now);
            });
        return content;
    }

    /// <summary>An address comes from a server, and mustn't lead anywhere else.</summary>
    string? FindPath(string address) =>
        address.Length is > 0 and < 100 && address.All(char.IsAsciiLetterOrDigit) ? Path.Combine(_folder, address + ".bin") : null;

    // Without it the game goes on, a little slower.
    void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            world.Log.Warning($"The cache in {_folder} can't be used: {e.Message}");
        }
    }
}
