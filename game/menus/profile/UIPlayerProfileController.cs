/*
 * Fills the profile window from the player's data and keeps it current while it is open.
 * Initialize creates the view first, then shows each piece and subscribes to what may change it;
 * OnBindAction connects the presses. The Doors table serves both, once to hide doors and once to
 * open windows. The handlers on user, achievements and region are taken off again through AtClose.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's own card: who he is, what he wears, and the way to all that belongs to him.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndPlayerProfile)]
public sealed class UIPlayerProfileController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <summary>A door whose window the program lacks isn't there.</summary>
    static readonly (EventSource Control, LogicAtomWindowLobby Window)[] Doors =
    [
        (EventSource.WndPlayerProfileSelectCharacterBtn, LogicAtomWindowLobby.WndChooseCharacter),
        (EventSource.WndPlayerProfileChooseDiceBtn, LogicAtomWindowLobby.WndChooseDice),
        (EventSource.WndPlayerProfileBucket, LogicAtomWindowLobby.WndChooseSmile3D),
        (EventSource.WndPlayerProfileOpenBoardBackgroundBtn, LogicAtomWindowLobby.WndMapCustomization),
        (EventSource.WndPlayerProfileOpenInventoryBtn, LogicAtomWindowLobby.WndInventory),
        (EventSource.WndPlayerProfileAchievementsBtn, LogicAtomWindowLobby.WndHallOfFame),
        (EventSource.WndPlayerProfileLeaderBoardBtn, LogicAtomWindowLobby.WndLeaderBoard),
        (EventSource.WndPlayerProfileSelectServer, LogicAtomWindowLobby.WndSelectServer),
        (EventSource.WndPlayerProfileBalanceHistoryButton, LogicAtomWindowLobby.WndBalanceHistory),
        (EventSource.WndPlayerProfilePublicProfileButton, LogicAtomWindowLobby.WndPublicPlayerProfileSettings),
        (EventSource.WndPlayerProfileSelectAvatar, LogicAtomWindowLobby.WndSelectAvatar),
    ];

    UIPlayerProfileView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIPlayerProfileView>(binder, WindowNames.UIPlayerProfileWindow, GUILayer.Windows);
        // The view looks doors up by control, so each entry of Doors needs a button under the same
        // key in the template, or this throws.
        foreach (var (control, window) in Doors)
            _view.ShowDoor(control, LobbyUIManager.HasWindow(window));
        this.ShowAvatar(AvatarBehaviours.OnlyAvatar, new MyAvatarConfig(UserInfo, _view.AvatarPlaceholder.Object));
        _view.SetProfileID(UserInfo.MasterId);
        ShowName();
        UserInfo.Changed += OnUserChanged;
        // The source of the event may live longer than the window, which must not be called once
        // it is closed.
        AtClose(() => UserInfo.Changed -= OnUserChanged);
        // Called once by hand, since the event below tells only of later changes.
        LoadPlayerInfo();
        Visibility!.VisibilityChanged += LoadPlayerInfo;
        AchievementManager.Changed += ShowTrophy;
        AtClose(() => AchievementManager.Changed -= ShowTrophy);
        ShowTrophy();
        FollowRegion();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        // Hidden doors are bound as well, which does no harm as they can't be pressed.
        foreach (var (control, window) in Doors)
            binder.BindAction(control, () => LobbyUIManager.ShowWindow(window));
        binder.BindAction(EventSource.WndPlayerProfileCopyId, CopyId);
        binder.BindAction(EventSource.WndPlayerProfileSelectAchievementBtn, () =>
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSelectAchievement)
        );
    }

    /// <summary>Again whenever it is seen anew: other screens may have changed it meanwhile.</summary>
    void LoadPlayerInfo()
    {
        // The stage sorts the party by the condition, which puts the pawn whose face the player
        // wears in the middle. Where a selection is empty, null is passed and the stage falls back
        // to the default item.
        _view.Stage.Show(
            this,
            SelectedCharactersProvider.Selection,
            pawn => pawn.ItemId == CharacterIconIdProvider.GetCurrentIconId(),
            SelectedDiceProvider.Selection.FirstOrDefault(),
            SelectedSmile3DProvider.Selection.FirstOrDefault(),
            SelectedBackgroundProvider.Selection.FirstOrDefault()
        );
        ShowWins();
    }

    /// <summary>
    /// A player without this statistic yet has won 0 games.
    /// </summary>
    void ShowWins() => _view.SetWonGames((int)(UserStatistics.GetStatistics(MercaviaStatistics.WinCount)?.Value ?? 0));

    void ShowName() => _view.SetPlayerName(UserInfo.Name);

    /// <summary>Who has trophies and shows none is asked to choose.</summary>
    void ShowTrophy()
    {
        // Three cases: the chosen trophy, an invitation if something is unlocked but not chosen,
        // and otherwise an empty plate.
        if (AchievementManager.Selected is { } trophy)
            _view.Trophy.Show(trophy.Picture, trophy.Name);
        else if (AchievementManager.Achievements.Any(achievement => achievement.IsUnlocked))
            _view.Trophy.Show(Emoji.Trophy, "achievements_txt_choose");
        else
            _view.Trophy.Show(default, default);
    }

    void OnUserChanged(object? sender, EventArgs e) => ShowName();

    void CopyId()
    {
        // The id is taken from the user's data and not from the label, so the look of the text has
        // no part in it.
        World.Clipboard.Text = UserInfo.MasterId;
        _view.ShowCopied();
    }

    void FollowRegion()
    {
        // Without that window ShowDoor has already hidden the whole region line, so there is
        // nothing to fill or follow.
        if (!LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndSelectServer))
            return;
        // Decided once, as the window opens.
        _view.EnableServerSelection(!RealtimeMultiplayerBackend.IsInsideRoom);
        SetupRegionCode();
        PvpRegionSettingProvider.RegionSettingChanged += OnRegionCodeChanged;
        AtClose(() => PvpRegionSettingProvider.RegionSettingChanged -= OnRegionCodeChanged);
    }

    void OnRegionCodeChanged(object? sender, EventArgs e) => SetupRegionCode();

    /// <summary>Where he plays, or before he is connected, where he wants to.</summary>
    void SetupRegionCode()
    {
        // Null and empty both fail this pattern. The wanted region then arrives through a
        // callback, so the text may be set only after this method has returned.
        if (RealtimeMultiplayerBackend.CurrentRegionCode is { Length: > 0 } code)
            _view.SetRegionCodeTextRxLocale(PhotonPvpRegionSettingRepository.GetName(code));
        else
            PvpRegionSettingProvider.LoadSelectedPvpRegionSetting(
                WhileOpen<PhotonPvpRegionSettingDef>(region =>
                    _view.SetRegionCodeTextRxLocale(PhotonPvpRegionSettingRepository.GetName(region.PhotonCode))
                )
            );
    }
}
