namespace Mercavia.Services;

/// <summary>Keeps players' data from other users of the machine. On Windows nobody else gets into the folders of a user.</summary>
public static class OwnerOnly
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Takes a file or folder from all but its owner. One that all are meant to share, such as /tmp, stays open.</summary>
    public static void Close(string path)
    {
        if (OperatingSystem.IsWindows())
            return;
        try
        {
            var mode = File.GetUnixFileMode(path);
            if ((mode & ~Owner) != 0 && !mode.HasFlag(UnixFileMode.StickyBit))
                File.SetUnixFileMode(path, mode & Owner);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A memory stick knows no owners, and nobody shall lose his game over it.
        }
    }
}
