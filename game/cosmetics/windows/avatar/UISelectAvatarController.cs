/*
 * Runs the window for a player's name and avatar, holding both choices back until Apply.
 * Initialize builds the list and asks for the present avatar, which ShowCurrent marks without
 * counting it as a choice. Clicks and typing fill _selectedAvatar and _selectedName, and
 * UpdateApply derives the button's state from them. OnChangesApplied sends the name first and the
 * avatar from its success callback; Refuse ends the chain with a message and doesn't close the
 * window.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the player choose his name, and the face that others see. Nothing changes until he applies it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSelectAvatar)]
public sealed class UISelectAvatarController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const int NameMinLength = 3;

    UISelectAvatarView _view = null!;

    /// <summary>What he has chosen in this window; empty before that.</summary>
    string _selectedAvatar = "",
        _selectedName = "";

    /// <summary>The picture of his account first, then all pawns.</summary>
    IAvatarConfig[] _avatars = [];

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        (_selectedAvatar, _selectedName) = ("", "");
        _view = CreateView<UISelectAvatarView>(binder, WindowNames.UISelectAvatar, GUILayer.TopWindows, WindowId);
        _view.SetPlayerName(UserInfo.Name);
        _view.InputNameField.Changed.Add(OnNameFieldValueChange);
        // True sorts above false here and the sort is stable, so pawns that can be chosen come
        // first and each group keeps the order of Definitions.
        var pawns = CharactersDataProvider
            .Definitions.Select(pawn => new SelectableAvatarConfig(pawn.ItemId, null, CharactersDataProvider.IsActivated(pawn.ItemId)))
            .OrderByDescending(static avatar => avatar.SelectButtonActive);
        // The spread runs the query once and keeps its objects. SelectedState is later set on
        // these same objects and read by their tiles, so the pawns must not be enumerated anew.
        _avatars = [new MyNativeAvatarConfig(UserInfo.MasterId, null), .. pawns];
        _view.ShowAvatars(_avatars, avatar =>
            this.ShowAvatar(
                avatar is MyNativeAvatarConfig ? AvatarBehaviours.NativeClicableAvatar : AvatarBehaviours.SelectableAvatar,
                avatar
            )
        );
        _view.SetApplyButtonInteractable(false);
        // Comes last because ShowCurrent needs both _view and _avatars.
        AvatarDisplayOptionsProvider.Request(WhileOpen<AvatarDisplayOption>(ShowCurrent));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndSelectAvatarApply, OnChangesApplied, WindowId);
        binder.BindUniversalAction(EventSource.SelectAvatarButton, OnAvatarClicked);
    }

    void ShowCurrent(AvatarDisplayOption option)
    {
        // The answer may come after the player has clicked a face, and then his click stands. A
        // standard avatar is traced back to its pawn by the portrait's address; if no pawn has it,
        // the id is empty and no tile is marked.
        if (_selectedAvatar.Length == 0)
            ShowSelected(
                option == AvatarDisplayOption.Standard
                    ? CharacterSet.GetDefinition(pawn => pawn.PortraitUrl == UserInfo.AvatarName)?.ItemId ?? ""
                    : SelectableAvatarDecorator.ServiceAvatar
            );
        PlayerAvatarsManager.RequestPlayerAvatar(
            UserInfo.AvatarName,
            WhileOpen<Sprite>(picture =>
            {
                // Tested again, because a face may have been clicked while the picture was on its
                // way.
                if (_selectedAvatar.Length == 0)
                    _view.ShowPicture(picture);
            }),
            null
        );
    }

    /// <summary>
    /// The length is measured without blanks at the ends: " ab " counts as 2, below the minimum of
    /// 3, and leaves _selectedName empty, which means no new name.
    /// </summary>
    void OnNameFieldValueChange(string value)
    {
        // Blanks at the ends don't count, nor are they kept.
        _selectedName = value.Trim().Length >= NameMinLength ? value : "";
        UpdateApply();
    }

    /// <summary>
    /// The account's picture goes by one fixed id instead of its IconId. Clicks, marks and
    /// ApplyAvatar compare ids in this form.
    /// </summary>
    static string IdOf(IAvatarConfig avatar) => avatar is MyNativeAvatarConfig ? SelectableAvatarDecorator.ServiceAvatar : avatar.IconId;

    void ShowSelected(string id)
    {
        foreach (var avatar in _avatars)
            avatar.SelectedState = IdOf(avatar) == id;
        _view.ShowIndication();
    }

    void OnAvatarClicked(string id)
    {
        // First throws if no avatar has this id, so the button must send an id as IdOf gives it. A
        // locked face only brings a message, and the earlier choice stays.
        if (!_avatars.First(avatar => IdOf(avatar) == id).SelectButtonActive)
        {
            LobbyUIManager.Tell(Emoji.Locked, Locales.GameUI.ProfileSettingsTxtHeader, Locales.GameUI.ProfileSettingsTxtUnableChangeAvatar);
            return;
        }
        _selectedAvatar = id;
        ShowSelected(id);
        _view.ShowPicture(
            CharactersViewProvider.GetPortrait(
                id == SelectableAvatarDecorator.ServiceAvatar ? CharacterIconIdProvider.GetCurrentIconId() : id
            )
        );
        UpdateApply();
    }

    /// <summary>
    /// A clicked face is enough, even the one already worn. A name counts only if it is long enough
    /// and differs from the present one; typing the old name again turns the button off unless a
    /// face was clicked.
    /// </summary>
    void UpdateApply() =>
        _view.SetApplyButtonInteractable(_selectedAvatar.Length > 0 || _selectedName.Length > 0 && _selectedName != UserInfo.Name);

    /// <summary>The window stays as it is until the backend has agreed: what was typed isn't lost.</summary>
    void OnChangesApplied()
    {
        // The avatar is copied now, so that a click made while the name is on its way doesn't
        // change what is sent.
        var (avatar, close) = (_selectedAvatar, WhileOpen(() => Close()));
        if (_selectedName.Length > 0 && _selectedName != UserInfo.Name)
            UserInfo.SetName(
                _selectedName,
                () =>
                {
                    // The backend may have tidied it up.
                    StartupManager.CurrentRoomSettings?.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.NickName), UserInfo.Name);
                    // Runs only once the name is accepted, so a refused name leaves the avatar
                    // unsent.
                    ApplyAvatar(avatar, close);
                },
                Refuse
            );
        else
            ApplyAvatar(avatar, close);
    }

    /// <summary>
    /// Sends the avatar and calls then after success. An id without a pawn sends nothing and goes
    /// straight to then, which is the way a change of name alone, with its empty id, gets to close
    /// the window.
    /// </summary>
    void ApplyAvatar(string avatar, Action then)
    {
        if (avatar == SelectableAvatarDecorator.ServiceAvatar)
            NativeAvatarProvider.Request(url => Apply(url, "", NativeAvatarProvider.Option));
        else if (CharactersDataProvider.GetDefinition(avatar) is { } pawn)
            Apply(pawn.PortraitUrl, pawn.PortraitUrl, AvatarDisplayOption.Standard);
        else
            then();

        // Without an address the others at the table see the face of his pawn, whichever that is.
        void Apply(string? url, string atTable, AvatarDisplayOption option) =>
            UserInfo.SetAvatarName(
                url,
                () =>
                {
                    // The display option and the room's property change only after the address is
                    // accepted, so a refusal leaves both as they were.
                    AvatarDisplayOptionsProvider.Set(option);
                    StartupManager.CurrentRoomSettings?.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.AvatarUrl), atTable);
                    then();
                },
                Refuse
            );
    }

    void Refuse() =>
        LobbyUIManager.Complain(Emoji.Mirror, Locales.GameUI.ProfileSettingsTxtHeader, Locales.GameUI.ProfileSettingsTxtRefused);
}
