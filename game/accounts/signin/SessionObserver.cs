using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Notices that the account was opened on another device, and then ends the game here. Two devices that play with one account would
/// undo each other's doings. The same happens when the server has lost the session or the account.
/// </summary>
public interface ISessionObserver
{
    void StartObserving();

    /// <summary>For as long as the account is changed on purpose.</summary>
    void StopObserving();

    /// <summary>Asks the backend, at most once a second.</summary>
    void CheckSessionKey();

    /// <summary>Looks whether an error means that the session is over.</summary>
    void ProcessCloudscriptError(string message);
}

/// <inheritdoc/>
public sealed class SessionObserver : Entity, ISessionObserver
{
    const string CLOUD_SCRIPT_OBSERVABLE_REASON = "session key";
    const double CHECK_SESSION_COOLDOWN = 1;

    double _nextCheck;
    bool _isObserving;

    public SessionObserver(IContext context)
        : base(context)
    {
        GameService.CloudScriptFailed += (_, message) => ProcessCloudscriptError(message);
        PlayFabErrorHandler.OnError += (_, error) =>
        {
            if (error.Code is BackendErrorCode.SignedOut or BackendErrorCode.ShutOut)
                End();
        };
    }

    public void StartObserving()
    {
        _isObserving = true;
        CheckSessionKey();
    }

    public void StopObserving()
    {
        _isObserving = false;
        _nextCheck = 0;
        Log.Info("SessionObserver.StopObserving".Highlight("yellow", true));
    }

    public void CheckSessionKey()
    {
        if (!GameService.IsLoggedIn || World.Clock.RealTime < _nextCheck)
            return;
        _nextCheck = World.Clock.RealTime + CHECK_SESSION_COOLDOWN;
        GameService.ExecuteCloudScript(
            CloudScripts.CheckSessionKey.OnFailure(error => Log.Error($"SessionObserver.OnError: {error}".Highlight("yellow", true)))
        );
    }

    public void ProcessCloudscriptError(string message)
    {
        if (message.Contains(CLOUD_SCRIPT_OBSERVABLE_REASON))
            End();
    }

    void End()
    {
        if (!_isObserving)
            return;
        StopObserving();
        RealtimeMultiplayerBackend?.Close();
        Keys.Global.Back.Disable();
        LobbyUIManager.Tell(GetReason().WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.ApplicationQuit));
    }

    /// <summary>A server that lost the player's ticket, and so his session, works with older data than he has seen.</summary>
    DialogData GetReason() =>
        Context.Get<BackendClient>()!.Renewal switch
        {
            null => new DialogData(Emoji.Laptop, Locales.GameUI.LinkingstepsHeaderSecondDeviceLogin).WithDescription(
                Locales.GameUI.LinkingstepsTxtSecondDeviceLogin
            ),
            { IsSuccess: true } account => ServerLosses.About(account.Value.Mishap),
            { Error.Code: BackendErrorCode.ShutOut } => new DialogData(
                Emoji.ElectricPlug,
                Locales.GameUI.LoadingTxtErrorHeader
            ).WithDescription("network_dlg_shut_out"),
            _ => new ServerLosses(Context).AboutAccountNow(),
        };
}
