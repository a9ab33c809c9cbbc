/*
 * Sends a friend request to the typed number and shares the player's own. A request first asks a
 * cloud script for the other player's settings, then goes out through FriendsManager unless those
 * settings rule it out. The paths that showed the spinner end in OnAnswered, which hides it and
 * either reports success or runs the refusal handed to it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Asks another player for friendship by his number, and sends the player's own to others.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndAddFriendWithId)]
public sealed class UIAddFriendWithIdController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIAddFriendWithIdView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args) =>
        _view = CreateView<UIAddFriendWithIdView>(binder, WindowNames.UIAddFriendWithIdMobile, GUILayer.TopWindows, WindowId);

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndAddFriendWithIdSendFriendRequest, OnSendFriendRequestClicked);
        binder.BindAction(EventSource.WndAddFriendWithIdShareMyId, () => ShareService.ShareFriendOffer());
    }

    /// <summary>The profile of somebody who can't be asked says why, also when he has the request already.</summary>
    void OnSendFriendRequestClicked()
    {
        string player = _view.InputUserId;
        // The player's own number is answered at once, before the spinner and without a request.
        if (player == UserInfo.MasterId)
        {
            LobbyUIManager.Tell(
                Emoji.Handshake,
                Locales.GameUI.ViralityFriendsListTxtAddFriendsToId,
                Localization.GetRxLocale("friends_txt_own_number")
            );
            return;
        }
        UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
        // The refusal for a player whose settings could be read: his profile opens.
        void Show() => LobbyUIManager.Show(new PublicProfile(player));
        // Carries the refusal along, so that the answer to the request can still choose between
        // profile and complaint.
        void Send(Action refuse) => FriendsManager.SendPlayfabFriendRequest(player, isSent => OnAnswered(isSent, refuse));
        // If the settings can't be read the request is sent all the same; only if that fails too
        // is the player told that nobody was found.
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayerFriendsSettings.WithPayload(player)
                .OnSuccess(settings =>
                {
                    // Already a friend, or the request is waiting with him: nothing is sent, and
                    // the refusal runs directly.
                    if (settings.IsMyFriend || settings.PendingRequests.Contains(UserInfo.MasterId))
                        OnAnswered(false, Show);
                    else
                        Send(Show);
                })
                .OnFailure(() =>
                    Send(() =>
                        LobbyUIManager.Complain(
                            Emoji.MagnifyingGlassTiltedLeft,
                            Locales.GameUI.DialogTxtNobodyHeader,
                            Locales.GameUI.ViralityFriendsRequestSentFailedTxt,
                            hint: FriendsElsewhere
                        )
                    )
                )
        );
    }

    /// <summary>
    /// Takes the outcome and what to do when it is a refusal. Only success leads to closing the
    /// window, after its message; a refusal leaves it open for another number.
    /// </summary>
    void OnAnswered(bool isSent, Action refuse)
    {
        // Goes first, so the spinner doesn't cover the message or the profile that follows.
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        if (isSent)
            LobbyUIManager.Tell(
                Emoji.Handshake,
                Locales.GameUI.DialogTxtDoneHeader,
                Locales.GameUI.ViralityFriendsRequestSentSuccessTxt,
                () => Close(WindowResult.Back)
            );
        else
            refuse();
    }
}
