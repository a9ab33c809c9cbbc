namespace Mercavia;

/// <summary>Asks for an account back that was lost on its way to another device.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndAppleRestoreAccountAfterTransferWindow)]
public sealed class UIAppleTransferIssueWindowController(IContext context) : UISendLogController(context)
{
    const string SUBJECT = "Apple transfer";

    protected override string TemplateName => WindowNames.UIAppleTransferIssueWindow;

    protected override void SendMessage() =>
        ReportSystem.SendRestoreAccountRequest(
            SUBJECT,
            CreateMessage(View.UserEmail, SUBJECT),
            () => ShowResultDialog(true),
            () => ShowResultDialog(false)
        );
}
