using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows who has the most chips this month, while the player hasn't decided yet what to play.</summary>
public sealed class PlayerRatingController(IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<PlayerRatingView>(binder, placeholder, context)
{
    const int MaxEntries = 100;

    bool _isLoaded;

    protected override string ViewPrefabName => PlayerRatingView.Name;

    protected override void AfterShow()
    {
        if (_isLoaded)
            return;
        LeaderboardService.Success += OnLoaded;
        LeaderboardService.Fail += OnFailed;
        Request();
    }

    protected override void AfterHide()
    {
        LeaderboardService.Success -= OnLoaded;
        LeaderboardService.Fail -= OnFailed;
    }

    void Request()
    {
        View.ShowLoading();
        LeaderboardService.GetLeaderboard(nameof(Leaderboards.MonthlyChips), MaxEntries, includePlayer: true, version: 0);
    }

    void OnFailed(object? sender, (string StatisticName, string Error) failure)
    {
        if (failure.StatisticName == nameof(Leaderboards.MonthlyChips))
            View.ShowFailure(Request);
    }

    // Other screens ask for other ones.
    void OnLoaded(object? sender, ILeaderboard ratings)
    {
        if (ratings.StatisticName != nameof(Leaderboards.MonthlyChips))
            return;
        AfterHide();
        _isLoaded = true;
        View.ShowProfile = entry => LobbyUIManager.Show(new PublicProfile(entry.PlayerId));
        View.Show(ratings.EntriesArray, ratings.User, (avatar, entry) => this.ShowPerson(avatar, entry.PlayerId, entry.AvatarUrl));
    }
}
