using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What a player wears and what he is proud of, his last matches, and what one can do about him: a letter, friendship, or peace from him.
/// </summary>
public sealed partial class UIPublicPlayerProfileView : UIWindowCommonView
{
    const float COPY_ID_TOOLTIP_SHOW_TIME = 1;

    PaperWindow _window = null!;
    Text _playerIdText = null!,
        _reason = null!;
    TileButton _addFriendButton = null!,
        _deleteFriendButton = null!,
        _copyIdButton = null!,
        _sendButton = null!,
        _blockButton = null!,
        _muteButton = null!;
    InputField _letter = null!;
    SceneObject _letterLine = null!;
    UITooltipView? _copied;

    public Avatar AvatarPlaceholder { get; private set; } = null!;

    public ProfileTabView Profile { get; private set; } = null!;

    public RecentGamesTabView RecentGames { get; private set; } = null!;

    /// <summary>What the two small buttons do now.</summary>
    LocaleKey MuteWords => _muteButton.Object.Name;

    LocaleKey BlockWords => _blockButton.Object.Name;

    /// <summary>He is about to write, as soon as it's known that they are friends.</summary>
    public bool IsReply { get; set; }

    public string Letter => _letter.Content;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _addFriendButton.BindSource(binder, EventSource.WndPublicPlayerProfileAddFriend, id);
        _deleteFriendButton.BindSource(binder, EventSource.WndPublicPlayerProfileDeleteFriend, id);
        _copyIdButton.BindSource(binder, EventSource.WndPublicPlayerProfileCopyId, id);
        _sendButton.BindSource(binder, EventSource.WndSocialPanelChatSend, id);
        _blockButton.BindSource(binder, EventSource.WndSocialPanelBlack, id);
        _muteButton.BindSource(binder, EventSource.WndSocialPanelChat, id);
    }

    public void SetPlayerName(string name) => _window.Title.Content = name;

    /// <summary>The window wears the colour of his pawn.</summary>
    public void SetColor(PlayerColor color) => _window.Band = color.Glaze();

    public void SetPlayerId(string id) => _playerIdText.Content = id;

    /// <param name="reason">Why he can't be asked.</param>
    public void SetFriend(bool isOther, bool isFriend, bool canAsk, Phrase reason)
    {
        (_addFriendButton.Object.Active, _deleteFriendButton.Object.Active) = (isOther && !isFriend, isOther && isFriend);
        (_addFriendButton.Interactable, _deleteFriendButton.Interactable) = (canAsk, true);
        _letterLine.Active = isOther && isFriend;
        if (IsReply && _letterLine.Active)
        {
            World.Selection.Select(_letter.Object);
            IsReply = false;
        }
        _reason.Say(reason);
        _reason.Object.Active = !reason.IsEmpty;
    }

    /// <summary>Until the answer is there.</summary>
    public void LockFriend() => (_addFriendButton.Interactable, _deleteFriendButton.Interactable) = (false, false);

    public void SetBlocked(bool isOther, bool isBlocked)
    {
        _blockButton.Object.Active = isOther;
        _blockButton.Object.Name = isBlocked ? "profile_btn_remove_from_blacklist" : "profile_btn_add_to_blacklist";
        _blockButton.Glaze = isBlocked ? Glaze.Coral : Glaze.Shell;
    }

    public void SetMuted(bool isOther, bool isMuted)
    {
        _muteButton.Object.Active = isOther;
        _muteButton.Object.Name = isMuted ? "profile_btn_unmute" : "profile_btn_mute";
        _muteButton.Glaze = isMuted ? Glaze.Coral : Glaze.Shell;
    }

    public void LockLetter(bool isLocked) => (_letter.Interactable, _sendButton.Interactable) = (!isLocked, !isLocked);

    public void ClearLetter() => _letter.Content = "";

    /// <summary>Says for a moment that the number is on the clipboard.</summary>
    public void ShowCopied()
    {
        _copied ??= UITooltipView.Add(_copyIdButton, Locales.GameUI.ViralityTxtPlayerIdCopiedTxt);
        _copied.ShowForSeconds(COPY_ID_TOOLTIP_SHOW_TIME);
    }
}
