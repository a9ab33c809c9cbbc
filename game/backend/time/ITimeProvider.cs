namespace Mercavia;

/// <summary>The backend's clock as this client keeps it. Changing the device's date doesn't move it.</summary>
public interface ITimeProvider
{
    /// <summary>Until then <see cref="GetTime"/> only counts from 1970.</summary>
    bool ServerSynced { get; }

    /// <param name="serverUnixTimeStamp">Milliseconds since 1970 in UTC.</param>
    void Sync(long serverUnixTimeStamp);

    /// <summary>Now, in UTC.</summary>
    DateTime GetTime();
}
