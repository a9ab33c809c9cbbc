/*
 * Puts the player's choice between the login by code and the relinking: Take awaits the task from
 * Confirm, which ends when the choice window closes, with true for Yes alone.
 */
namespace Mercavia;

/// <summary>Shows both accounts side by side before one is given up for the other.</summary>
public sealed class PlayfabLinkCodeWithUserConfirmation(IContext context) : PlayfabLinkCode(context)
{
    protected override Task<bool> Confirm(IAccountTransfer transfer)
    {
        var answer = new TaskCompletionSource<bool>();
        // Hidden, not closed: UILinkSubmitController still gets the result and shows itself again
        // on failure.
        if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLinkAccountSubmit))
            LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndLinkAccountSubmit).Visibility?.Hide();
        // Without a window no answer would ever come and Take would wait forever, so that counts
        // as no.
        if (LobbyUIManager.Show(new AccountChoice(transfer)) is { } window)
            window.OnAfterClosed(result => answer.TrySetResult(result == WindowResult.Yes));
        else
            answer.SetResult(false);
        return answer.Task;
    }
}
