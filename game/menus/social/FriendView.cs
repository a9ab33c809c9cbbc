/*
 * Shows one friend in a scrolling list whose rows are used again for other friends.
 * UpdateScrollObject puts a friend into the row, and UpdateView derives status line, button and
 * sign from that friend's state and from CanInvite. The owner sets the callbacks and calls
 * UpdateView itself when the state changes without a new list.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A friend's line: who he is and whether he is here. Pressed, it leads to his profile; the button calls him to the table.</summary>
public class FriendView : DynamicScrollObject<SocialPanelFriend>
{
    Row _row = null!;
    Avatar _uiAvatar = null!;
    TileButton _inviteButton = null!;
    Icon _sign = null!;
    SocialPanelFriend? _friend;

    /// <summary>What the list's owner does with the friend in the line.</summary>
    public Action<SocialPanelFriend>? ShowProfile { get; set; }

    public Action<SocialPanelFriend>? Invite { get; set; }

    /// <summary>Shows his picture.</summary>
    public Action<Avatar, FriendProfile>? ShowAvatar { get; set; }

    /// <summary>Whether the table takes guests just now.</summary>
    public bool CanInvite { get; set; }

    /// <summary>Shows whether he can be called.</summary>
    protected virtual bool Interactable
    {
        set => _inviteButton.Interactable = value;
    }

    public override void UpdateScrollObject(SocialPanelFriend friend, int index)
    {
        // True for the first friend too, as _friend is still null then. A new record with an equal
        // profile keeps name and picture, so the avatar isn't requested again at each refresh.
        bool isOther = _friend?.FriendProfile != friend.FriendProfile;
        _friend = friend;
        if (isOther)
        {
            _row.Title.Content = friend.FriendProfile.Name;
            ShowAvatar?.Invoke(_uiAvatar, friend.FriendProfile);
        }
        // Runs even for the same friend, because status and invitation may have changed.
        UpdateView();
    }

    /// <summary>Follows what changed about the friend.</summary>
    public void UpdateView()
    {
        // A row that has not yet been given a friend has nothing to show.
        if (_friend is not { } friend)
            return;
        // An invitation counts as pending only while the friend isn't offline.
        bool isOnline = friend.PersonaState == PersonaState.Online,
            isSeated = friend.InvitationStatus == InviteStatus.Accepted,
            isInvited = friend.InvitationStatus == InviteStatus.WasInvited && friend.PersonaState != PersonaState.Offline;
        // The first match wins: seat, invitation, game, presence. Somebody invited who then went
        // offline therefore reads as offline, and not as invited.
        _row.Line.Say(
            isSeated ? Locales.GameUI.LobbyTxtStatusReady
            : isInvited ? Locales.GameUI.LobbyTxtStatusSent
            : friend.PersonaState == PersonaState.Playing ? Locales.GameUI.LobbyTxtStatusIngame
            : isOnline ? Locales.GameUI.LobbyTxtStatusOnline
            : Locales.GameUI.LobbyTxtStatusOffline
        );
        // Without a callback nobody can be invited, so the button is hidden and not just disabled.
        // During the cooldown the sign takes its place.
        _inviteButton.Object.Active = Invite != null && !isSeated && !friend.IsCoolingDown;
        // A friend whose seat is kept can be called even when the table takes nobody else.
        Interactable = CanInvite || friend.IsAwaited;
        _inviteButton.Glaze = isOnline && !isInvited ? Glaze.Sea : Glaze.Shell;
        _sign.Object.Active = isSeated || friend.IsCoolingDown;
        // Being seated goes before cooling down: if both hold, the check mark is shown.
        _sign.Picture = isSeated ? Symbol.CheckBold : Symbol.PaperPlaneTiltFill;
        _sign.Tone = isSeated ? Glaze.Leaf.Base : Glaze.Sea.Base;
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(0, 78);
        // Both kinds are found as FriendView, so the owner needs no case for the platform.
        var view = MVPlatform.Current == MercaviaPlatform.NintendoSwitch ? root.Add<NintendoSwitchFriendView>() : root.Add<FriendView>();
        var row = view._row = Kit.Row(root, "", "-").Fill();
        row.Title.Tags = false;
        // The callback is read at the press, so the owner may set it after Build.
        row.Clicked.Add(() => view.ShowProfile?.Invoke(view._friend!));
        view._uiAvatar = Kit.Avatar(row.Before, Glaze.Sea, default);
        view._sign = Kit.Icon(row.After, Symbol.PaperPlaneTiltFill, 32, Glaze.Sea.Base);
        view._inviteButton = Kit.Button(row.After, Glaze.Sea, new LocaleKey("lobby_btn_invite")).Sized(156, 54);
        view._inviteButton.Clicked.Add(() => view.Invite?.Invoke(view._friend!));
    }
}
