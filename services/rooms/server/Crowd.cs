namespace Mercavia.Services;

/// <summary>How many users are connected, and how many of them sit in rooms. Any thread may call it.</summary>
sealed class Crowd
{
    int _online;
    int _seated;

    /// <summary>Players on the servers of other regions: they count as online, but nobody meets them here.</summary>
    public int Elsewhere { get; set; }

    public void Connect(int change) => Interlocked.Add(ref _online, change);

    public void Seat(int change) => Interlocked.Add(ref _seated, change);

    public PlayerCounts Count()
    {
        var (online, seated) = (Volatile.Read(ref _online), Volatile.Read(ref _seated));
        return new PlayerCounts(online + Elsewhere, Math.Max(0, online - seated));
    }
}
