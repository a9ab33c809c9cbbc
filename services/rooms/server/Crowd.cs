namespace Mercavia.Services;

/// <summary>How many clients are connected, and how many of them sit in rooms. Any thread may call it.</summary>
/// <param name="leastShown">The least number of players that clients are told.</param>
sealed class Crowd(int leastShown)
{
    int _online;
    int _seated;

    public void Connect(int change) => Interlocked.Add(ref _online, change);

    public void Seat(int change) => Interlocked.Add(ref _seated, change);

    public PlayerCounts Count()
    {
        var (online, seated) = (Volatile.Read(ref _online), Volatile.Read(ref _seated));
        var hidden = Math.Max(0, leastShown - online);
        return new PlayerCounts(online + hidden, Math.Max(0, online - seated) + hidden);
    }
}
