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

    DialogHandle? _notice;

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
            if (!isMissed)
                _notice?.Close();
            else if (_notice is not { IsOpen: true })
                Show();
        }
    }

    void Show()
    {
        _notice = LobbyUIManager.Tell(
            new DialogData(Emoji.Anchor, Locales.GameCommon.DisconnectTxtHeader)
                .OfTrouble()
                .WithDescription(Locales.GameUI.MainmenuTxtOnlineDisconnect)
                .WithButton(Locales.GameCommon.DisconnectBtnExit, ButtonCommands.ApplicationQuit)
        );
        Log.Info("ShowNotificationWindow no services connection");
    }
}
