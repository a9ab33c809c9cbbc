namespace Mercavia.Firebase;

/// <summary>A service that counts players, gathers crash reports and brings messages.</summary>
public interface IFirebase
{
    bool Available { get; }

    IMessaging Messaging { get; }

    /// <summary>It's set up, and takes reports.</summary>
    bool FirebaseDependenciesFixed { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Initialize(Action? onSuccess, Action? onError);

    void SetUserID(string userID);
}

/// <summary>Reports nothing to anybody.</summary>
public sealed class NullFirebase : IFirebase
{
    public bool Available => false;

    public IMessaging Messaging { get; } = new NullMessaging();

    public bool FirebaseDependenciesFixed => false;

    public void Initialize(Action? onSuccess, Action? onError) => onSuccess?.Invoke();

    public void SetUserID(string userID) { }
}
