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
        // There nobody would read them.
        if (OwnServer != null)
        {
            Complete();
            return;
        }
        Log.Warning("Last session was crashed. Asking user to send log");
        LobbyUIManager.Tell(
            new DialogData(Emoji.AdhesiveBandage, Locales.GameUI.LoadingTxtErrorHeader)
                .WithDescription(Locales.GameUI.SendLogOnCrashDescription)
                .WithButton(Locales.GameUI.SendLogBtnLog, ButtonCommands.Confirm)
                .WithButton(Locales.GameUI.GuiBtnCancel, ButtonCommands.Close),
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
        ReportSystem.SendLog(
            new SendLogMessage(
                UserInfo.MasterId,
                UserInfo.Name,
                null,
                "The game has crashed",
                Config.Version,
                VersionNumberProvider.BuildVersion
            ),
            () => Tell(isSent: true),
            () => Tell(isSent: false)
        );
    }

    void Tell(bool isSent)
    {
        LobbyUIManager.TellOfReport(isSent);
        UIRoot.HideSpinner(SpinnerFlag.Log);
    }
}
