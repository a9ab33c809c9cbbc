/*
 * Loads the player's own public profile, lets him change it in the view and writes it back at
 * closing. Initialize shows his name, pawn and masked number at once, then Request asks the
 * server; success leads to InitializeSettings, failure to a retry through Request again. Choices
 * travel between view and controller as places in Achievements and Analytics, not as types. Save
 * is registered only after a successful load and reads the view when it runs.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Lets the player decide what others see of him, and whether they may ask for his friendship. It's kept when the window closes.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndPublicPlayerProfileSettings)]
public sealed class UIPublicPlayerProfileSettingsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <summary>
    /// The order of these arrays gives each place its meaning: the options are described in it,
    /// IndexOf turns a type into its place, and Save turns the place back. A dropdown at 2 is saved
    /// as the number of Achievements[2].
    /// </summary>
    static readonly PublicProfileAchievementType[] Achievements = Enum.GetValues<PublicProfileAchievementType>();
    static readonly PublicProfileAnalyticsType[] Analytics = Enum.GetValues<PublicProfileAnalyticsType>();

    UIPublicPlayerProfileSettingsView _view = null!;

    /// <summary>Whoever has shown it once doesn't sit before an audience.</summary>
    bool _isIdHidden = true;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIPublicPlayerProfileSettingsView>(
            binder,
            WindowNames.UIPublicPlayerProfileSettings,
            GUILayer.TopWindows,
            WindowId
        );
        _view.SetPlayerName(UserInfo.Name);
        _view.Pawn.SetDefinition(CharactersViewProvider.GetCharacterDefinition(CharacterIconIdProvider.GetCurrentIconId()));
        SetIdHidden(_isIdHidden);
        Request();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndPublicPlayerProfileShowId, () => SetIdHidden(!_isIdHidden), WindowId);
        binder.BindAction(EventSource.WndPublicPlayerProfileCopyId, CopyId, WindowId);
    }

    void SetIdHidden(bool isHidden)
    {
        _isIdHidden = isHidden;
        _view.SetPlayerId(isHidden ? null : UserInfo.MasterId);
    }

    /// <summary>
    /// Copies the real number even while the view shows it masked.
    /// </summary>
    void CopyId()
    {
        World.Clipboard.Text = UserInfo.MasterId;
        _view.ShowCopyIdTooltip();
    }

    void Request()
    {
        _view.ShowLoading();
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayerPublicProfile.WithPayload(UserInfo.MasterId)
                .OnSuccess(WhileOpen<PublicProfileData>(InitializeSettings))
                .OnFailure(WhileOpen<string>(_ => _view.ShowFailure(Request)))
        );
    }

    void InitializeSettings(PublicProfileData data)
    {
        var (friends, all) = (data.FriendsSettings, data.ProfileAchievements);
        _view.ShowFriends(friends.FriendsCount, friends.MaxFriends, friends.IsOpenToFriendship);
        // A type that isn't in the array gives -1, which the slot takes as place 0.
        _view.ShowChoices(
            [.. Achievements.Select(all.Describe)],
            all.SelectedAchievements.Select(type => Array.IndexOf(Achievements, type)),
            [.. Analytics.Select(all.Describe)],
            all.SelectedAnalytics.Select(type => Array.IndexOf(Analytics, type))
        );
        // Without these the window doesn't know what it would write over.
        AtClose(Save);
    }

    /// <summary>
    /// The places are read here, so changes up to closing are counted. After success the friends
    /// settings are asked for again, as this may have changed them; a failure is only logged.
    /// </summary>
    void Save() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .UpdatePublicProfileShowcase.WithPayload(
                    new(
                        new(
                            [.. _view.AchievementChoice.Select(place => (int)Achievements[place])],
                            [.. _view.AnalyticsChoice.Select(place => (int)Analytics[place])]
                        ),
                        _view.IsOpenToFriendRequests
                    )
                )
                .MakeSeveralAttempts()
                .OnSuccess(() => FriendsManager.RequestFriendsSettings())
                .OnFailure(Log.Error)
        );
}
