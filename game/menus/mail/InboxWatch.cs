using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>While the player is in the menu, looks now and then whether somebody calls or writes: nothing tells the game by itself.</summary>
public sealed class InboxWatch(IContext context) : Entity(context)
{
    static readonly Wait Pause = Wait.Seconds(20);

    public IEnumerator Run()
    {
        yield return Pause;
        // What waits since the start isn't news.
        WaitingThings
            .Behind(LogicAtomWindowLobby.WndNotifications)
            .Pairwise()
            .Where(count => count.Current > count.Previous && LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
            .Subscribe(_ => AudioManager?.PlayFx(Sounds.Letter));
        while (true)
        {
            if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
            {
                FriendsManager.RequestFriendsSettings();
                InvitesHandler.RequestPlayfabInvites(static _ => { });
                MailboxManager.RequestMail();
            }
            yield return Pause;
        }
    }
}
