namespace Mercavia.Firebase;

/// <summary>What the service lacks on this machine.</summary>
public enum DependencyStatus
{
    Available,
    Unavailable,
}

/// <summary>What the game needs of the service's own library. None is here; see <see cref="EventsFile"/>.</summary>
public interface IFirebaseLibrary
{
    /// <summary>Sees to it that the service can run here.</summary>
    Task<DependencyStatus> CheckAndFixDependencies();

    /// <summary>Says whose the events and crash reports are.</summary>
    void SetUserId(string id);

    void EnableCrashReports();

    /// <param name="sessionTimeout">Whoever comes back later begins a new session.</param>
    void EnableDataCollection(TimeSpan sessionTimeout);

    void LogCrash(string line);

    Task<string> GetToken();

    Task RequestPermission();
}
