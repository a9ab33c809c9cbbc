using Mercavia.Engine;

namespace Mercavia;

/// <summary>Four seats, friends to call beside them, the table's board and rules below, and the way into the match.</summary>
public sealed partial class NoBetLobbyView : UIAnimatedWindowView
{
    const float FriendsHeight = 752,
        NumberHeight = 212;

    SceneObject _friends = null!,
        _noServer = null!;
    TileButton _play = null!,
        _addFriendButton = null!;

    public UIPlayerGroup PlayerGroup { get; private set; } = null!;

    public UIButtonsPanel ButtonsPanel { get; private set; } = null!;

    public TableIdHandler TableIdHandler { get; private set; } = null!;

    /// <summary>Where friends stand who can be called.</summary>
    public SceneObject SocialPanelPlaceHolder { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _play.BindSource(binder, EventSource.WndDummyNoBetPlayButton);
        _addFriendButton.BindSource(binder, EventSource.AddFriendWithIdButton);
        TableIdHandler.Bind(binder);
        ButtonsPanel.BindInteractiveUIElements(binder);
        foreach (var (slot, seat) in PlayerGroup.GetSlots.Index())
            seat.BindInteractiveUIElements(binder, slot);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndDummyNoBetPlayButton, 0)] = _play.Object;
        foreach (var (slot, seat) in PlayerGroup.GetSlots.Index())
            elements[(EventSource.WndDummyNoBetAiLevelBtn, slot)] = seat.Bot.Object;
    }

    /// <summary>Guests only see the table's number. A table that has none is out of reach for friends, and says so.</summary>
    public void ShowFriends(bool canInvite, bool hasNumber)
    {
        _friends.Rect.Height = canInvite || !hasNumber ? FriendsHeight : NumberHeight;
        _noServer.Active = !hasNumber;
    }

    public void ShowAddFriendButton(bool isShown) => _addFriendButton.Object.Active = isShown;

    public void SetPlayButtonInteractable(bool isInteractable) => _play.Interactable = isInteractable;

    public void SetPlayButton(PlayButtonState state)
    {
        SetPlayButtonInteractable(state is PlayButtonState.Play or PlayButtonState.Cancel);
        // While it rests it says what it said.
        if (state is PlayButtonState.CoolDown or PlayButtonState.Undefined)
            return;
        bool isPlay = state is PlayButtonState.Play or PlayButtonState.WaitResponse;
        _play.Glaze = isPlay ? Glaze.Sun : Glaze.Shell;
        _play.Icon.Picture = isPlay ? Symbol.PlayFill : Symbol.XBold;
        _play.Say(isPlay ? Locales.GameUI.CreateroomBtnCreateMatchmaking : Locales.GameUI.GuiBtnCancel);
    }
}
