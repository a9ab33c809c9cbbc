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

    void OnSendFriendRequestClicked()
    {
        UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
        FriendsManager.SendPlayfabFriendRequest(_view.InputUserId, OnAnswered);
    }

    void OnAnswered(bool isSent)
    {
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        if (isSent)
            LobbyUIManager.Tell(
                Emoji.Handshake,
                Locales.GameUI.DialogTxtDoneHeader,
                Locales.GameUI.ViralityFriendsRequestSentSuccessTxt,
                () => Close(WindowResult.Back)
            );
        else
            LobbyUIManager.Complain(
                Emoji.MagnifyingGlassTiltedLeft,
                Locales.GameUI.DialogTxtNobodyHeader,
                Locales.GameUI.ViralityFriendsRequestSentFailedTxt
            );
    }
}
