/*
 * Draws a row for a friend request or an invitation, with an avatar, a sentence and two buttons.
 * Add builds it, Show gives it an id, a type and its words, and BindButtons registers both buttons
 * under that id, so it has to come after Show. A click isn't handled here but goes through the
 * binder with the id. Release ends the row's life.
 */
using Mercavia.Engine;

namespace Mercavia;

public enum MailFriendActionType
{
    FriendRequest = 0,
    PlayfabInvite = 1,
}

/// <summary>Somebody who waits for an answer: he wants to be a friend, or calls the player to his table.</summary>
public sealed class NotificationFriendActionItemView : Component
{
    Text _text = null!;
    TileButton _acceptButton = null!,
        _rejectButton = null!;
    IUIBinder _binder = null!;

    public Avatar AvatarPlaceholder { get; private set; } = null!;

    public string Id { get; private set; } = "";

    public MailFriendActionType Type { get; private set; }

    public void Show(string id, MailFriendActionType type, string name)
    {
        (Id, Type) = (id, type);
        // Both kinds share the two buttons: the sentence and the accept label change, while the
        // reject label stays as Add set it.
        bool isInvite = type == MailFriendActionType.PlayfabInvite;
        _text.Say(isInvite ? Locales.GameUI.ViralityFriendsInvitationMailTxt(name) : Locales.GameUI.ViralityFriendsListTxtRequest(name));
        _acceptButton.Say(isInvite ? Locales.GameUI.GuiBtnJoin : Locales.GameUI.ViralityFriendsListTxtAcceptRequest);
    }

    public void BindButtons(IUIBinder binder)
    {
        _binder = binder;
        _acceptButton.BindSource(binder, EventSource.MailFriendActionAcceptButton, Id);
        _rejectButton.BindSource(binder, EventSource.MailFriendActionRejectButton, Id);
    }

    public void Release()
    {
        // The binder and Id have to be those that the buttons were bound with, so BindButtons must
        // have run before.
        _binder.Release(EventSource.MailFriendActionAcceptButton, Id);
        _binder.Release(EventSource.MailFriendActionRejectButton, Id);
        Object.Destroy();
    }

    public static NotificationFriendActionItemView Add(SceneObject list)
    {
        var sheet = Kit.Sheet(list).Sized(0, 202).Object;
        var view = sheet.Add<NotificationFriendActionItemView>();
        view.AvatarPlaceholder = Kit.Avatar(sheet, Glaze.Sea, default, 80).Place(20, 20);
        view._text = Kit.Text(sheet, TextStyle.Body with { Color = Ink.Dark, Weight = Weight.Bold }).Fill(118, 16, 18, 90);
        view._text.Aligned(Alignment.Left);
        // The sentence contains a player's name, which shouldn't be read as tags.
        view._text.Tags = false;
        view._rejectButton = Kit.Button(sheet, Glaze.Shell, Locales.GameUI.ViralityFriendsListTxtRejectRequest).Place(18, 118, 188, 66);
        view._acceptButton = Kit.Button(sheet, Glaze.Leaf, default).Place(218, 118, 188, 66);
        return view;
    }
}
