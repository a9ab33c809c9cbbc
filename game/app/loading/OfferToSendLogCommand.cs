using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// After a crash, asks the player once whether the logs may be sent. Its name stands in the log, where the word for what happened would
/// count as news of the next one.
/// </summary>
[Greeting(Greeting.CrashLog)]
sealed class OfferToSendLogCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        var crashes = Logger.CrashListenerInstance;
        if (!crashes.LastSessionWasCrashed())
        {
            Complete();
            return;
        }
        crashes.ClearLastSessionCrashedFlag();
        Log.Warning("Last session was crashed. Asking user to send log");
        LobbyUIManager.Tell(
            new DialogData(Emoji.BellhopBell, null)
                .WithDescription("send_log_on_crash_description")
                .WithButton("send_log_btn_log", ButtonCommands.Confirm)
                .WithButton("gui_btn_cancel", ButtonCommands.Close),
            answer =>
            {
                if (answer == WindowResult.Yes)
                    Send();
                Complete();
            }
        );
    }

    void Send()
    {
        UIRoot.ShowSpinner(SpinnerFlag.Log);
        LogSender.SendLog(_ => Tell("send_log_txt_decsription"), () => Tell("send_log_error_txt_decsription"));
    }

    void Tell(LocaleKey text)
    {
        LobbyUIManager.Tell(Emoji.BellhopBell, null, Localization.GetRxLocale(text));
        UIRoot.HideSpinner(SpinnerFlag.Log);
    }
}
