namespace Mercavia.Services;

/// <summary>
/// What players' lines and answers hold in the memory, for who doesn't read and from who doesn't finish. One may hold much as long as all hold little. Any
/// thread may call it.
/// </summary>
public sealed class Backlog(LimitWatch limits)
{
    /// <summary>In bytes. So much each line may hold, whatever the others do: a match played again needs no more.</summary>
    const long Least = 128 << 10;

    /// <summary>The part of what is left that one may hold.</summary>
    const int Parts = 4;

    /// <summary>Of the machine's memory, and in bytes.</summary>
    const int Share = 8;

    static readonly long Most = Math.Min(256 << 20, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Share);

    long _total;

    /// <summary>A line holds more, or less when it's a negative number. False when that is too much for it.</summary>
    /// <param name="who">As in <see cref="LimitWatch.Note"/>.</param>
    /// <param name="held">All that it holds by now.</param>
    public bool Add(string who, long bytes, long held)
    {
        long left = Most - Interlocked.Add(ref _total, bytes);
        long most = limits.Now.KilobytesWaiting * 1024L;
        if (bytes <= 0 || held <= Math.Min(most, Math.Max(Least, left / Parts)))
            return true;
        limits.Note(nameof(ServerLimits.KilobytesWaiting), who);
        return false;
    }
}
