namespace Mercavia;

/// <summary>For those who need the backend as soon as it is there.</summary>
public static class GameServiceExtensions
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
}
