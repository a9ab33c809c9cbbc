using Mercavia.Services;

namespace Mercavia;

/// <summary>Opens the player's account at the backend.</summary>
public interface IBackendAuth
{
    /// <summary>The opened account; null before the sign-in.</summary>
    SignedIn? LoginResult { get; }

    bool IsLoggedIn { get; }

    /// <summary>One of the callbacks runs, once. What went wrong is logged.</summary>
    void Login(bool doCreateAccount, Action onComplete, Action onFailure);
}
