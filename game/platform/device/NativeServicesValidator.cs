using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Tells a player whose machine has lost its network why nothing works in the menus, until the network is back. In a match his own line to the
/// table sees to that.
/// </summary>
public sealed class NativeServicesValidator : Entity
{
    /// <summary>Seconds between two looks.</summary>
    const double VERIFICATION_LOOP_PERIOD = 1;

    IWindow<LogicAtomWindowLobby>? _notice;

    public NativeServicesValidator(IContext context)
        : base(context) => CoroutineManager.StartCoroutine(Watch());

    IEnumerator Watch()
    {
        bool isConnected = true;
        while (true)
        {
            yield return Wait.RealSeconds(VERIFICATION_LOOP_PERIOD);
            if (isConnected != NativeNetworkAccessor.IsNetworkAvaliable)
            {
                isConnected = !isConnected;
                Log.Info(isConnected ? "Reconnected to native services!" : "Disconnected from native services!");
            }
            bool isMissed = !isConnected && StartupManager.GamePlayManager == null;
            if (isMissed && _notice == null)
                Show();
            else if (!isMissed)
                _notice?.Close();
        }
    }

    // Null while another dialog is open: it tries again.
    void Show()
    {
        _notice = LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData()
                .WithTitle("loading_txt_error_header")
                .WithDescription("mainmenu_txt_online_disconnect")
                .WithButton("disconnect_btn_exit", ButtonCommands.ApplicationQuit)
        );
        _notice?.OnAfterClosed(() => _notice = null);
        if (_notice != null)
            Log.Info("ShowNotificationWindow no services connection");
    }
}
