/*
 * Runs the window from which a player sends the log together with an e-mail address and a
 * description. Initialize creates the view from TemplateName and decides when the submit button
 * can be pressed; the button leads to SendMessage, and both of its outcomes end in
 * ShowResultDialog. A subclass can replace TemplateName and SendMessage and keep the rest, as
 * UIAppleTransferIssueWindowController does with a form that has no description.
 */
namespace Mercavia;

/// <summary>Sends the session's log to those who can help, with what the player says about it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSendLog)]
public class UISendLogController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <summary>Less than this explains nothing.</summary>
    const int MIN_DESCRIPTION_SIZE = 10;

    /// <summary>
    /// The description loses @ as well, so an address written there arrives without it, while the
    /// e-mail loses only the two slashes.
    /// </summary>
    const string DescriptionProhibitedSymbols = @"\/!@#$%^*{}<>",
        EmailProhibitedSymbols = @"\/";

    protected UISendLogView View { get; private set; } = null!;

    protected override bool HasSomethingUnread => View.ProblemDescription.Length > 0;

    protected virtual string TemplateName => WindowNames.UISendLogView;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        View = CreateView<UISendLogView>(binder, TemplateName, GUILayer.ModalDialog, WindowId);
        // A form without a description has no signal, so its button works from the start.
        // Otherwise it starts locked and follows the length: 9 characters keep it locked, 10 free
        // it. The raw text is measured, before Without takes symbols out.
        View.EnableSubmitButton(View.DescriptionChanged == null);
        View.DescriptionChanged?.Add(text => View.EnableSubmitButton(text.Length >= MIN_DESCRIPTION_SIZE));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        // The view binds its buttons with the id it is given, so the same WindowId has to be used
        // on this side.
        binder.BindAction(EventSource.WndSendLogBtn, SendMessage, WindowId);
        binder.BindAction(EventSource.WndCancelSendLogBtn, () => Close(), WindowId);
    }

    protected virtual void SendMessage()
    {
        // ShowResultDialog takes this spinner away, so success and failure must both lead there.
        UIRoot.ShowSpinner(SpinnerFlag.Log);
        ReportSystem.SendLog(
            CreateMessage(Without(View.UserEmail, EmailProhibitedSymbols), Without(View.ProblemDescription, DescriptionProhibitedSymbols)),
            () => ShowResultDialog(true),
            () => ShowResultDialog(false)
        );
    }

    protected SendLogMessage CreateMessage(string email, string description) =>
        new(UserInfo.MasterId, UserInfo.Name, email, description, Config.Version, VersionNumberProvider.BuildVersion);

    /// <summary>After a failure the letter stays, to be sent again.</summary>
    protected void ShowResultDialog(bool isSuccess)
    {
        LobbyUIManager.TellOfReport(isSuccess, isSuccess ? WhileOpen(() => Close()) : null);
        UIRoot.HideSpinner(SpinnerFlag.Log);
    }

    /// <summary>
    /// Drops each listed character and closes the gap: with the e-mail's list, "a/b@c" becomes
    /// "ab@c".
    /// </summary>
    static string Without(string text, string symbols) => string.Concat(text.Where(letter => !symbols.Contains(letter)));
}
