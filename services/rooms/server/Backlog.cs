using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>
/// What players' lines and answers hold in the memory, for who doesn't read and from who doesn't finish. One may hold much as long as all hold little, and
/// always enough to play. Any thread may call it.
/// </summary>
public sealed class Backlog(LimitWatch limits)
{
    /// <summary>In bytes, for each: the longest answer that every game needs at its start takes less.</summary>
    const long Least = 512 << 10;

    /// <summary>The part of what is left that one may hold.</summary>
    const int Parts = 4;

    /// <summary>Of the machine's memory.</summary>
    const int Share = 8;

    static readonly long Most = Math.Min(256 << 20, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Share);

    readonly ConcurrentDictionary<string, long> _held = new();

    long _total;

    /// <summary>Somebody holds more, or less when it's a negative number. False when that is too much for him.</summary>
    /// <param name="who">As in <see cref="LimitWatch.Note"/>.</param>
    public bool Add(string who, long bytes)
    {
        long left = Most - Interlocked.Add(ref _total, bytes);
        long held = _held.AddOrUpdate(who, bytes, (_, before) => before + bytes);
        if (held == 0)
            _held.TryRemove(KeyValuePair.Create(who, 0L));
        long most = limits.Now.KilobytesWaiting * 1024L;
        // One long text may go when nothing else waits.
        if (bytes <= 0 || held <= Math.Min(most, Math.Max(Least, left / Parts)) || held == bytes && bytes <= left / Parts)
            return true;
        limits.Note(nameof(ServerLimits.KilobytesWaiting), who);
        return false;
    }

    /// <summary>The same until it's disposed of. Null when that would be too much for him.</summary>
    public IDisposable? Hold(string who, long bytes)
    {
        var held = new Held(this, who, bytes);
        if (Add(who, bytes))
            return held;
        held.Dispose();
        return null;
    }

    sealed class Held(Backlog backlog, string who, long bytes) : IDisposable
    {
        public void Dispose() => backlog.Add(who, -Interlocked.Exchange(ref bytes, 0));
    }
}
