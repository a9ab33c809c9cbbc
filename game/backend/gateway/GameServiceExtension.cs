namespace Mercavia;

/// <summary>For those who need the backend as soon as it is there.</summary>
public static class GameServiceExtension
{
    /// <summary>Runs something once the player is signed in; at once when he is.</summary>
    public static void ExecuteAfterLogin(this IGameService service, Action action)
    {
        if (service.IsLoggedIn)
        {
            action();
            return;
        }
        void OnLoginDone(object? sender, Reason reason)
        {
            if (reason != Reason.Success)
                return;
            service.LoginDone -= OnLoginDone;
            action();
        }
        service.LoginDone += OnLoginDone;
    }

    /// <summary>The same, and again whenever another account was signed in.</summary>
    public static void ExecuteAfterEachLogin(this IGameService service, Action action)
    {
        service.LoginDone += (_, reason) =>
        {
            if (reason == Reason.Success)
                action();
        };
        if (service.IsLoggedIn)
            action();
    }
}
