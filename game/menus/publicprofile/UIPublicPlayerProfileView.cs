using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A player's face, name and number, a letter to him, and how one stands to him.</summary>
public sealed partial class UIPublicPlayerProfileView : UIWindowCommonView
{
    const float COPY_ID_TOOLTIP_SHOW_TIME = 1;

    Text _playerNameText = null!,
        _playerIdText = null!,
        _wins = null!,
        _hotels = null!,
        _reason = null!;
    TileButton _addFriendButton = null!,
        _deleteFriendButton = null!,
        _copyIdButton = null!,
        _sendButton = null!,
        _blockButton = null!,
        _muteButton = null!;
    InputField _letter = null!;
    SceneObject _letterLine = null!;
    Surface _pier = null!;
    UITooltipView? _copied;

    public Avatar AvatarPlaceholder { get; private set; } = null!;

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

    public void SetPlayerName(string name) => _playerNameText.Content = name;

    /// <summary>Lets the pawn with which he plays stand beside his name.</summary>
    public void ShowPawn(ICharacterView pawn)
    {
        _pier.Object.Active = true;
        CanvasPawn.Add(_pier.Object, pawn, Pier / 108).Place(Pier / 2, Pier / 2 * PierLook.Foot, 0, 0);
    }

    public void SetPlayerId(string id) => _playerIdText.Content = id;

    public void SetAchievements(PublicProfileAchievements achievements)
    {
        _wins.Say(Locales.GameUI.ViralityPublicAchievementsWinCountTxt(achievements.WinCount));
        _hotels.Say(Locales.GameUI.ViralityPublicAchievementsBuiltHotelsCountTxt(achievements.BuiltHotelsCount));
    }

    /// <param name="reason">Why he can't be asked.</param>
    public void SetFriend(bool isOther, bool isFriend, bool canAsk, Phrase reason)
    {
        (_addFriendButton.Object.Active, _deleteFriendButton.Object.Active) = (isOther && !isFriend, isOther && isFriend);
        (_addFriendButton.Interactable, _deleteFriendButton.Interactable) = (canAsk, true);
        _letterLine.Active = isOther && isFriend;
        _reason.Say(reason);
        _reason.Object.Active = !reason.IsEmpty;
    }

    /// <summary>Until the answer is there.</summary>
    public void LockFriend() => (_addFriendButton.Interactable, _deleteFriendButton.Interactable) = (false, false);

    public void SetBlocked(bool isOther, bool isBlocked)
    {
        _blockButton.Object.Active = isOther;
        _blockButton.Say(isBlocked ? Locales.GameUI.ProfileBtnRemoveFromBlacklist : Locales.GameUI.ProfileBtnAddToBlacklist);
        _blockButton.Glaze = isBlocked ? Glaze.Coral : Glaze.Shell;
    }

    public void SetMuted(bool isOther, bool isMuted)
    {
        _muteButton.Object.Active = isOther;
        _muteButton.Say(isMuted ? new LocaleKey("profile_btn_unmute") : new LocaleKey("profile_btn_mute"));
        _muteButton.Glaze = isMuted ? Glaze.Coral : Glaze.Shell;
    }

    public void LockLetter(bool isLocked) => (_letter.Interactable, _sendButton.Interactable) = (!isLocked, !isLocked);

    public void ClearLetter() => _letter.Content = "";

    /// <summary>Says for a moment that the number is on the clipboard.</summary>
    public void ShowCopied()
    {
        _copied ??= UITooltipView.Add(_copyIdButton, Localization.GetTranslation("virality_txt_player_id_copied_txt"));
        _copied.ShowForSeconds(COPY_ID_TOOLTIP_SHOW_TIME);
    }
}
