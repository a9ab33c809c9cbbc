/*
 * Offers a field for another player's number, with a button to send the request and one to share
 * one's own. Typed letters are checked and raised to capitals one by one, and the length of the
 * text switches the send button. InputUserId picks the last word of at least MinSize characters,
 * so "HELLO 0123456789ABCDEF" gives "0123456789ABCDEF"; without such a word it gives the whole
 * text.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A field for another player's number, and a way to tell one's own.</summary>
public sealed class UIAddFriendWithIdView : UIWindowCommonView
{
    /// <summary>
    /// Serves both as the length that enables the button and as the length from which a word is
    /// taken for the number.
    /// </summary>
    const int MinSize = 15;

    InputField _userIdField = null!;
    TileButton _addFriendButton = null!,
        _sendMyIdButton = null!;

    /// <summary>The number in what was typed: some paste the whole message that a friend sent them.</summary>
    public string InputUserId => _userIdField.Content.Split(' ').LastOrDefault(word => word.Length >= MinSize, _userIdField.Content);

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _addFriendButton.BindSource(binder, EventSource.WndAddFriendWithIdSendFriendRequest);
        _sendMyIdButton.BindSource(binder, EventSource.WndAddFriendWithIdShareMyId);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _userIdField.Checks.Add(OnValidateInput);
        _userIdField.Changed.Add(OnInputValueChanged);
        // Changed has not been raised yet, so the empty field is judged by hand and the button
        // starts disabled.
        OnInputValueChanged("");
    }

    /// <summary>
    /// Spaces are let through, because InputUserId splits a pasted message at them. Other signs are
    /// answered with '\0'.
    /// </summary>
    static char OnValidateInput(string text, int index, char letter) =>
        char.IsAsciiLetterOrDigit(letter) || letter == ' ' ? char.ToUpperInvariant(letter) : '\0';

    void OnInputValueChanged(string text) => _addFriendButton.Interactable = text.Length >= MinSize;

    [Template(WindowNames.UIAddFriendWithIdMobile)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIAddFriendWithIdView>();
        var dialog = view.Ask(Emoji.Handshake, Locales.GameUI.ViralityFriendsListTxtAddFriendsToId, default);
        view._userIdField = Kit.Field(dialog.Object, "0123456789ABCDEF", Symbol.UserPlusBold);
        // Puts the field where the dialog's text line stands, which is then hidden.
        view._userIdField.Object.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        dialog.Words.Object.Active = false;
        view._sendMyIdButton = dialog.Answer(Glaze.Shell, Locales.GameUI.ViralityFriendsSendMyIdButtonTxt);
        view._addFriendButton = dialog.Answer(Glaze.Sun, Locales.GameUI.ViralityFriendsListTxtSendRequest);
    }
}
