namespace Mercavia;

/// <summary>Hands the session logs in at the backend, for those who help the player.</summary>
public interface ILogSender
{
    /// <param name="onComplete">Gets what the logs are found by.</param>
    void SendLog(Action<string> onComplete, Action onFailure);
}
