namespace Mercavia;

/// <summary>After a crash, asks the player once whether the logs may be sent. Done at once: nobody waits for the answer.</summary>
sealed class OfferCrashLogCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        var crashes = Logger.CrashListenerInstance;
        if (crashes.LastSessionWasCrashed())
        {
            crashes.ClearLastSessionCrashedFlag();
            Log.Warning("Last session was crashed. Asking user to send log");
            StartWindows.ShowDialog(
                LocaleKey.Empty,
                "send_log_on_crash_description",
                new DialogChoice("gui_btn_cancel"),
                new DialogChoice("send_log_btn_log", () => LogSender.SendLog(_ => Tell("send_log_txt_decsription"), () => Tell("send_log_error_txt_decsription")))
            );
        }
        Complete();
    }

    void Tell(LocaleKey text) => StartWindows.ShowDialog(LocaleKey.Empty, text, new DialogChoice("gui_btn_ok"));
}
