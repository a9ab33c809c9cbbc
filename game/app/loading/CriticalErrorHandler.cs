namespace Mercavia;

/// <summary>Shows a dialog whose only way out is the end of the program. One is enough, however much goes wrong.</summary>
public sealed class CriticalErrorHandler(IContext context) : Entity(context), ICriticalErrorHandler
{
    bool _isEnding;

    public IVariable<bool> FatalAccountErrorVariable { get; } = new Variable<bool>("AccountFatalError");

    public void ShutdownGame(LocaleKey? description)
    {
        if (_isEnding)
            return;
        _isEnding = true;
        // Whatever a dialog says now, it doesn't matter any more.
        foreach (var dialog in LobbyUIManager.OpenedWindows.OfType<UIModalDialogController>().ToArray())
            dialog.Close();
        Tell(description);
    }

    void Tell(LocaleKey? description)
    {
        Keys.Global.Back.Disable();
        LobbyUIManager.SomethingWentWrong(description ?? "network_dlg_steam_inventory_fail", ButtonCommands.ApplicationQuit, () =>
        {
            // Its way to help leaves the dialog too, and has to lead back to it.
            if (World.QuitAsked)
                return;
            if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndSendLog))
            {
                Keys.Global.Back.Enable();
                LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndSendLog).OnAfterClosed(() => Tell(description));
            }
            else
                Tell(description);
        });
    }
}
