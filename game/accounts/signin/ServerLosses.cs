using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Tells the player what the server has lost, or he would wonder where his things are, and who he is.</summary>
public sealed class ServerLosses(IContext context) : Entity(context)
{
    /// <summary>Which account this device opened last. On another server it has another one.</summary>
    readonly StringVariable _last = new("LAST_ACCOUNT " + context.Get<Launch>()?.Server, "");

    /// <summary>After a start.</summary>
    public async void Tell()
    {
        (string last, _last.Value) = (_last.Value, UserInfo.MasterId);
        var mishap = BackendAuth.LoginResult?.Mishap;
        // He may have left the other one for this one.
        bool isLost =
            last.Length > 0
            && last != UserInfo.MasterId
            && await Context.Get<BackendClient>()!.Send(new GetProfile(last)) is { Error.Code: BackendErrorCode.UnknownAccount };
        if (isLost && mishap is not { Copied: null })
            Say(AboutAccount("account_txt_unknown"));
        else if (mishap != null)
            Say(About(mishap));
    }

    /// <summary>All that he had.</summary>
    public static DialogData AboutAccount(LocaleKey words) =>
        new DialogData(Emoji.Ledger, Locales.GameUI.OrderTxtUnheardHeader).WithDescription(words);

    /// <summary>The same while he plays. He needn't hear it again after the next start.</summary>
    public DialogData AboutAccountNow()
    {
        _last.Value = "";
        return AboutAccount("account_txt_unknown_now");
    }

    /// <summary>What he did of late.</summary>
    /// <param name="mishap">What the server knows of it: nothing when its operator took a copy by hand.</param>
    public static DialogData About(Mishap? mishap) =>
        new DialogData(Emoji.Ledger, Localization.GetRxLocale("account_txt_mishap_header")).WithDescription(
            mishap switch
            {
                null => Localization.GetRxLocale("account_txt_older_copy"),
                { Copied: { } time } => Localization.GetRxLocale("account_txt_mishap_copied", $"{time.ToLocalTime():yyyy-MM-dd HH:mm}"),
                _ => Localization.GetRxLocale("account_txt_mishap_lost"),
            }
        );

    void Say(DialogData dialog) => LobbyUIManager.Tell(dialog.WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close));
}
