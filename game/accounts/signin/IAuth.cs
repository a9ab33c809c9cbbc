using Mercavia.Services;

namespace Mercavia;

/// <summary>A way to sign in. One of the callbacks runs, once; what went wrong is logged.</summary>
public interface IAuth
{
    bool IsLoggedIn { get; }

    /// <param name="doCreateAccount">Makes an account where the identity has none yet.</param>
    void Login(bool doCreateAccount, Action onComplete, Action onFailure);

    void Logout(Action onComplete, Action onFailure);
}

/// <summary>Opens the player's account at the backend.</summary>
public interface IPlayFabAuth : IAuth
{
    /// <summary>The opened account; null before the sign-in.</summary>
    SignedIn? LoginResult { get; set; }

    /// <summary>Names this game to the backend.</summary>
    string? TitleId { get; }
}

public static class AuthExtensions
{
    /// <summary>Signs in, and makes an account if there is none.</summary>
    public static void Login(this IAuth auth, Action onComplete, Action onFailure) => auth.Login(true, onComplete, onFailure);

    /// <summary>Whether the sign-in succeeded.</summary>
    public static Task<bool> LoginAsync(this IAuth auth, bool doCreateAccount) =>
        Await((done, failed) => auth.Login(doCreateAccount, done, failed));

    /// <summary>Whether the sign-out succeeded.</summary>
    public static Task<bool> LogoutAsync(this IAuth auth) => Await(auth.Logout);

    /// <summary>Which of two callbacks ran: true for the first.</summary>
    internal static Task<bool> Await(Action<Action, Action> start)
    {
        var end = new TaskCompletionSource<bool>();
        start(() => end.TrySetResult(true), () => end.TrySetResult(false));
        return end.Task;
    }
}
