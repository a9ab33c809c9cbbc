using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>While the player is in the menu, looks now and then whether somebody calls or writes: nothing tells the game by itself.</summary>
public sealed class InboxWatch(IContext context) : Entity(context)
{
    static readonly Wait Pause = Wait.Seconds(20);

    public IEnumerator Run()
    {
        while (true)
        {
            yield return Pause;
            if (!LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
                continue;
            FriendsManager.RequestFriendsSettings();
            InvitesHandler.RequestPlayfabInvites(static _ => { });
            MailboxManager.RequestMail();
        }
    }
}
