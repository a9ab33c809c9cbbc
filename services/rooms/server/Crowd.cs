namespace Mercavia.Services;

/// <summary>How many clients are connected, and how many of them sit in rooms. Any thread may call it.</summary>
sealed class Crowd
{
    int _online;
    int _seated;

    public void Connect(int change) => Interlocked.Add(ref _online, change);

    public void Seat(int change) => Interlocked.Add(ref _seated, change);

    public PlayerCounts Count()
    {
        var (online, seated) = (Volatile.Read(ref _online), Volatile.Read(ref _seated));
        return new PlayerCounts(online, Math.Max(0, online - seated));
    }
}
