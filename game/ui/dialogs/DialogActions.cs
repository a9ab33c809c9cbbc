/*
 * Turns the commands of a dialog button into window calls. The public Run walks them in their
 * given order and hands each to the private one, whose switch picks what to close, open or quit.
 * It keeps no state of its own: the answer travels as the WindowResult passed to CloseWindow, and
 * DialogExtensions.Ask runs its yes only for WindowResult.Yes.
 */
namespace Mercavia;

/// <summary>Does what the buttons of dialogs say.</summary>
sealed class DialogActions(IContext context) : Entity(context)
{
    /// <param name="dialog">The dialog whose button it was.</param>
    public void Run(LogicAtomWindowLobby dialog, IEnumerable<ButtonCommands> commands)
    {
        foreach (var command in commands)
        {
            Run(dialog, command);
            // What follows a quit is dropped: of Close, ApplicationQuit, MainMenu only the first
            // two run.
            if (command == ButtonCommands.ApplicationQuit)
                return;
        }
    }

    void Run(LogicAtomWindowLobby dialog, ButtonCommands command)
    {
        switch (command)
        {
            case ButtonCommands.Confirm:
                LobbyUIManager.CloseWindow(dialog, WindowResult.Yes);
                break;
            case ButtonCommands.Close or ButtonCommands.CancelOpenGoldStore or ButtonCommands.CancelOpenChipsStore:
                LobbyUIManager.CloseWindow(dialog, WindowResult.No);
                break;
            case ButtonCommands.OpenStore:
                CloseDialog();
                LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndStore);
                break;
            case ButtonCommands.OpenGoldStore:
                // With a dialog open, the store is shown from the callback of its closing;
                // otherwise there is no closing to wait for, and it's shown directly.
                if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog))
                    LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndModalDialog).Close(() => LobbyUIManager.ShowGoldStore());
                else
                    LobbyUIManager.ShowGoldStore();
                break;
            case ButtonCommands.OpenChipStore:
                LobbyUIManager.CloseGoldStore();
                CloseDialog();
                LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChipsStore);
                break;
            case ButtonCommands.ApplicationQuit:
                CloseDialog();
                World.Quit();
                break;
            case ButtonCommands.MainMenu:
                ScreenManager.HomeNavigation();
                break;
            // Undefined, which DialogData.WithClose gives its tile, ends here: the window closes
            // with neither yes nor no.
            default:
                LobbyUIManager.CloseWindow(dialog);
                break;
        }
    }

    void CloseDialog() => LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndModalDialog);
}
