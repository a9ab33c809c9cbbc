namespace Mercavia;

/// <summary>The backend's clock as this client keeps it. Changing the device's date doesn't move it.</summary>
public interface ITimeProvider
{
    /// <summary>
    /// False before the first time, when <see cref="GetTime"/> only counts from 1970, and after the machine has slept: ask the server again.
    /// </summary>
    bool ServerSynced { get; }

    /// <param name="serverUnixTimeStamp">Milliseconds since 1970 in UTC.</param>
    void Sync(long serverUnixTimeStamp);

    /// <summary>Now, in UTC.</summary>
    DateTime GetTime();
}
