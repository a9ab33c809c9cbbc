namespace Mercavia;

/// <summary>The achievements that a platform shows on its own pages. They follow those of the game.</summary>
public interface IAchievementsServiceProvider
{
    /// <summary>The platform has told how far the player is there, or that it can't.</summary>
    event Action<Reason>? RequestStatsResult;

    void RequestCurrentStats();

    bool IsAchievementUnlocked(string key);

    void UnlockAchievement(string key);

    void SetAchievementProgress(string statName, long progress, long maxProgress);
}

/// <summary>Steam, where this game has no pages: nothing is kept there.</summary>
public sealed class SteamAchievementsServiceProvider : IAchievementsServiceProvider
{
    public event Action<Reason>? RequestStatsResult;

    public void RequestCurrentStats() => RequestStatsResult?.Invoke(Reason.Success);

    public bool IsAchievementUnlocked(string key) => false;

    public void UnlockAchievement(string key) { }

    public void SetAchievementProgress(string statName, long progress, long maxProgress) { }
}
