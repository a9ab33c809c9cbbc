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

    /// <summary>The face that he has now.</summary>
    string _current = "";

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        (_selectedAvatar, _selectedName, _current) = ("", "", "");
        _view = CreateView<UISelectAvatarView>(binder, WindowNames.UISelectAvatar, GUILayer.TopWindows, WindowId);
        _view.SetPlayerName(UserInfo.Name);
        _view.InputNameField.Changed.Add(OnNameFieldValueChange);
        var pawns = CharactersDataProvider
            .Definitions.Select(pawn => new SelectableAvatar(
                pawn.ItemId,
                Picture.At(pawn.PortraitName),
                CharactersDataProvider.IsActivated(pawn.ItemId)
            ))
            .OrderByDescending(static avatar => avatar.IsActivated);
        string shown = CharactersViewProvider.GetCharacterDefinition(CharacterIconIdProvider.GetCurrentIconId()).PortraitName;
        var service = new SelectableAvatar(SelectableAvatar.ServiceAvatar, Picture.At(shown), IsActivated: true);
        _view.ShowAvatars([service, .. pawns], OnAvatarClicked, avatar =>
            avatar.Id == (_selectedAvatar.Length > 0 ? _selectedAvatar : _current)
        );
        _view.SetApplyButtonInteractable(false);
        AvatarDisplayOptionsProvider.Request(WhileOpen<AvatarDisplayOption>(ShowCurrent));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndSelectAvatarApply, OnChangesApplied, WindowId);
    }

    void ShowCurrent(AvatarDisplayOption option)
    {
        _current =
            option == AvatarDisplayOption.Standard
                ? CharacterSet.GetDefinition(pawn => pawn.PortraitUrl == UserInfo.AvatarName)?.ItemId ?? ""
                : SelectableAvatar.ServiceAvatar;
        _view.ShowIndication();
        PlayerAvatarsManager.RequestPlayerAvatar(
            UserInfo.AvatarName,
            WhileOpen<Sprite>(picture =>
            {
                if (_selectedAvatar.Length == 0)
                    _view.ShowPicture(picture);
            }),
            null
        );
    }

    void OnNameFieldValueChange(string value)
    {
        // Blanks at the ends don't count, nor are they kept.
        _selectedName = value.Trim().Length >= NameMinLength ? value : "";
        UpdateApply();
    }

    void OnAvatarClicked(SelectableAvatar avatar)
    {
        if (!avatar.IsActivated)
        {
            LobbyUIManager.Tell(Emoji.Locked, Locales.GameUI.ProfileSettingsTxtHeader, Locales.GameUI.ProfileSettingsTxtUnableChangeAvatar);
            return;
        }
        _selectedAvatar = avatar.Id;
        _view.ShowIndication();
        _view.ShowPicture(avatar.Picture.Load(World));
        UpdateApply();
    }

    void UpdateApply() =>
        _view.SetApplyButtonInteractable(_selectedAvatar.Length > 0 || _selectedName.Length > 0 && _selectedName != UserInfo.Name);

    void OnChangesApplied()
    {
        if (_selectedName.Length > 0 && _selectedName != UserInfo.Name)
        {
            UserInfo.Changed += OnNameChanged;
            UserInfo.Name = _selectedName;
        }
        if (_selectedAvatar == SelectableAvatar.ServiceAvatar)
        {
            AvatarDisplayOptionsProvider.Set(NativeAvatarProvider.Option);
            NativeAvatarProvider.Request(url => UpdateAvatarUrlProperty(url, ""));
        }
        else if (CharactersDataProvider.GetDefinition(_selectedAvatar) is { } pawn)
        {
            UpdateAvatarUrlProperty(pawn.PortraitUrl, pawn.PortraitUrl);
            AvatarDisplayOptionsProvider.Set(AvatarDisplayOption.Standard);
        }
        Close();
    }

    /// <summary>The backend may have tidied it up.</summary>
    void OnNameChanged(object? sender, EventArgs e)
    {
        UserInfo.Changed -= OnNameChanged;
        StartupManager.CurrentRoomSettings?.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.NickName), UserInfo.Name);
    }

    /// <param name="atTable">Without one the others there see the face of his pawn, whichever that is.</param>
    void UpdateAvatarUrlProperty(string? url, string atTable)
    {
        UserInfo.AvatarName = url;
        StartupManager.CurrentRoomSettings?.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.AvatarUrl), atTable);
    }
}
