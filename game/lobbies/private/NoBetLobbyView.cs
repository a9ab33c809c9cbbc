using Mercavia.Engine;

namespace Mercavia;

/// <summary>Four seats, friends to call beside them, the table's board and rules below, and the way into the match.</summary>
public sealed partial class NoBetLobbyView : UIAnimatedWindowView
{
    /// <summary>Of what a guest sees beside the match.</summary>
    const float GuestMiddle = 673;

    SceneObject _friends = null!,
        _friendsHeading = null!,
        _noServer = null!,
        _playPlace = null!;
    MatchPanelView _match = null!;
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

    /// <summary>The table is the player's now, with all that can be chosen there.</summary>
    public void DressForHost()
    {
        ButtonsPanel.Object.Active = _friendsHeading.Active = true;
        ButtonsPanel.TakeBackRules();
        _match.Hide();
        PlayerGroup.Place(28, 136);
        _friends.Rect.Place(1300, 136, 592, 752);
        TableIdHandler.Place(24, 84, 544, 104);
        _playPlace.Rect.Place(1300, 916, 592, 136);
    }

    /// <summary>Whoever came to somebody's table calls nobody and changes nothing: he reads what will be played, as in other lobbies.</summary>
    public void DressForGuest()
    {
        ButtonsPanel.Object.Active = _friendsHeading.Active = false;
        _match.Show();
        _match.TakeIn(ButtonsPanel.Rules);
        PlayerGroup.Place(GuestMiddle - UIPlayerGroup.Width / 2, 172);
        _friends.Rect.Place(GuestMiddle - 310, 714, 620, 160);
        TableIdHandler.Fill(24, 24, 24, 32);
        _playPlace.Rect.Place(GuestMiddle - 310, 918, 620, 134);
    }

    /// <summary>A table without a number is out of reach for friends, and says so.</summary>
    public void ShowServer(bool isThere) => _noServer.Active = !isThere;

    /// <inheritdoc cref="MatchPanelView.ShowRules"/>
    public void ShowMode(GameModeSettings mode, bool hasOwnRules)
    {
        ButtonsPanel.ShowMode(mode);
        _match.ShowRules(mode.TimeMode, mode.GadgetsMode != GadgetsMode.NoGadgets, mode.ModeTwoWithTwo, hasOwnRules);
    }

    public void ShowMap(LocaleKey name, Sprite? picture)
    {
        ButtonsPanel.ShowMap(name, picture);
        _match.ShowBoard(name, picture);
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
        if (isPlay)
            _play.Fill();
        else
            _play.At(.5f, 1, 0, 0, 300, 84);
        _play.Glaze = isPlay ? Glaze.Sun : Glaze.Shell;
        _play.Icon.Picture = isPlay ? Symbol.PlayFill : Symbol.XBold;
        _play.Say(isPlay ? Locales.GameUI.CreateroomBtnCreateMatchmaking : Locales.GameUI.GuiBtnCancel);
    }
}
