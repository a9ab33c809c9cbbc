namespace Mercavia;

/// <summary>Opens them through the manager of the menus' windows.</summary>
public sealed class StartWindows(IContext context) : Entity(context), IStartWindows
{
    const LogicAtomWindowLobby Dialog = LogicAtomWindowLobby.WndModalDialog;

    public void ShowConnecting() => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndConnecting);

    public void CloseConnecting() => LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndConnecting);

    public void ShowDialog(LocaleKey title, LocaleKey text, params DialogChoice[] choices)
    {
        // Each of them must be read: a later one waits for the one that is open.
        if (LobbyUIManager.IsWindowOpened(Dialog))
        {
            LobbyUIManager.GetWindow(Dialog).OnAfterClosed(() => ShowDialog(title, text, choices));
            return;
        }
        var data = new DialogData().WithTitle(title).WithDescription(text);
        // The main choice comes last here, and first in a dialog.
        foreach (var choice in choices.Reverse())
            data.WithButton(new DialogButtonData(Localization.GetRxLocale(choice.Text), choice.Keeps ? [] : [ButtonCommands.Undefined], choice.Chosen));
        LobbyUIManager.ShowWindow(Dialog, data);
    }
}
