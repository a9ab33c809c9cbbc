/*
 * Shows a message when the controller count is zero. The constructor subscribes to changes of the
 * count and then checks once itself, which covers a start without any pad. The message's callback
 * runs the same check, so the message comes back until a pad is counted.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>For machines that are played with gamepads only: asks for one whenever none is plugged in.</summary>
public sealed class GamepadInputObserver : Entity
{
    const string PRESS_TO_CONTINUE_KEY = "loss_control_press",
        DESCRIPTION_SUBSTITUTE_KEY = "lobby_txt_hotseat_xbox",
        BUTTON_NAME = "A",
        NO_CONTROLLER_DESCRIPTION = "loss_control_reconnect";

    /// <summary>
    /// Keeps a second message from being put on top of the first when the count changes while one
    /// is open.
    /// </summary>
    bool _isWarningShown;

    /// <summary>As soon as a pad is there, they name its own button.</summary>
    static string Words =>
        Localization.GetTranslation(NO_CONTROLLER_DESCRIPTION, Localization.GetTranslation(DESCRIPTION_SUBSTITUTE_KEY))
        + "\n\n"
        + InputLocaleConfig.GetTranslation(PRESS_TO_CONTINUE_KEY, BUTTON_NAME);

    public GamepadInputObserver(IContext context)
        : base(context)
    {
        InputModule.GamepadConnectedCountChangeEvent += Check;
        Check();
    }

    void Check()
    {
        Log.Info($"Controllers count changed to {InputModule.GetControllersCount()}, warning shown: {_isWarningShown}");
        Log.Info("Need To Show Input Warning Check");
        if (_isWarningShown || InputModule.GetControllersCount() > 0)
            return;
        _isWarningShown = true;
        LobbyUIManager.Tell(
            Emoji.VideoGame,
            Locales.GameUI.LossControlHeader,
            Localization.GetRxLocaleWithCallback(static (_, _) => Words, NO_CONTROLLER_DESCRIPTION),
            () =>
            {
                // Cleared before the check, which would otherwise return at once and not ask
                // again.
                _isWarningShown = false;
                Check();
            }
        );
    }
}
