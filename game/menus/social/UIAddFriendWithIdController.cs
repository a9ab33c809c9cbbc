namespace Mercavia;

/// <summary>Asks another player for friendship by his number, and sends the player's own to others.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndAddFriendWithId)]
public sealed class UIAddFriendWithIdController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const string BUTTON_OK_KEY = "gui_btn_ok",
        REQUEST_SENT_SUCCESS_DECRIPTION_KEY = "virality_friends_request_sent_success_txt",
        REQUEST_SENT_FAILED_DECRIPTION_KEY = "virality_friends_request_sent_failed_txt";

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
        var dialog = new DialogData()
            .WithDescription(isSent ? REQUEST_SENT_SUCCESS_DECRIPTION_KEY : REQUEST_SENT_FAILED_DECRIPTION_KEY)
            .WithButton(BUTTON_OK_KEY, ButtonCommands.Close);
        var shown = LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndModalDialog, dialog);
        if (isSent)
            shown?.OnAfterClosed(() => Close(WindowResult.Back));
    }
}
