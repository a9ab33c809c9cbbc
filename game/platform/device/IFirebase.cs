namespace Mercavia;

/// <summary>A service that counts players and gathers crash reports.</summary>
public interface IFirebase
{
    bool Available { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Initialize(Action onSuccess, Action onError);

    void SetUserID(string userID);
}

/// <summary>Reports nothing to anybody.</summary>
public sealed class NullFirebase : IFirebase
{
    public bool Available => false;

    public void Initialize(Action onSuccess, Action onError) => onSuccess();

    public void SetUserID(string userID) { }
}
