/*
 * Keeps the player's achievements in step between the server, the platform and the screen. Each
 * login clears the local counts and loads the list; SetAchievementGroupProgress then advances it
 * at once, so that the player sees it without waiting. For the groups in _unseen the steps are
 * also summed up, and Upload sends them and loads the list anew. The server's list replaces the
 * local one on each load, so local progress is only a forecast.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="IAchievementManager"/>
public sealed class AchievementManager : Entity, IAchievementManager
{
    /// <summary>What no log of a match shows. It isn't worth a call each time.</summary>
    readonly Dictionary<AchievementGroup, int> _unseen = new()
    {
        [AchievementGroup.GetSet] = 0,
        [AchievementGroup.Patron] = 0,
        [AchievementGroup.FriendlyMarket] = 0,
    };

    /// <summary>The server may take longer than a match to count one.</summary>
    readonly HashSet<string> _announced = [];

    /// <summary>
    /// An id and not an object, because each load makes new objects.
    /// </summary>
    string? _selected;

    public AchievementManager(IContext context)
        : base(context)
    {
        // The platform's answer is awaited here, as only then can it be compared with the list.
        // Load asks for it after the list has been replaced.
        PlatformAchievements.RequestStatsResult += reason =>
        {
            if (reason == Reason.Success)
                BringPlatformUpToDate();
        };
        GameService.ExecuteAfterEachLogin(() =>
        {
            // Counts and announcements belong to the account that was logged in before, and
            // mustn't reach the next one.
            _announced.Clear();
            // Only values of existing keys are overwritten, which a dictionary allows while its
            // keys are walked. Adding a key here would throw.
            foreach (var group in _unseen.Keys)
                _unseen[group] = 0;
            Load();
        });
    }

    public event Action? Changed;

    public event Action<Achievement>? Obtained;

    public IReadOnlyList<Achievement> Achievements { get; private set; } = [];

    public Achievement? Selected => Achievements.FirstOrDefault(achievement => achievement.Id == _selected);

    public void Load() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetAchievements.MakeSeveralAttempts()
                .OnSuccess(list =>
                {
                    Achievements = [.. list.All.Select(state => new Achievement(state))];
                    _selected = list.Shown;
                    if (Config.LogAchievements)
                        foreach (var each in Achievements)
                            Log.Info($"{ConsoleHeaders.Achievements} => {each.Id}: {each.CurrentProgress}/{each.MaxProgress}");
                    Changed.Raise(World);
                    PlatformAchievements.RequestCurrentStats();
                    // The lesson may have been learnt before there was a connection.
                    if (
                        Variables.IsTutorialCompleted
                        && Achievements.Any(each => each is { Group: AchievementGroup.GetSet, IsUnlocked: false })
                    )
                    {
                        // This goes the usual way, so the step is counted in _unseen and Upload
                        // has something to send. When that succeeds, the list is loaded once more.
                        SetAchievementGroupProgress(AchievementGroup.GetSet, 1);
                        Upload();
                    }
                })
                .OnFailure(error => Log.Error("The achievements don't come: " + error))
        );

    public void Select(Achievement? achievement)
    {
        // The choice shows at once, before the server knows of it. If the call fails, Load brings
        // back what the server has. Null stands for no choice and goes out as an empty text.
        _selected = achievement?.Id;
        Changed.Raise(World);
        GameService.ExecuteCloudScript(
            CloudScripts
                .ShowAchievement.WithPayload(_selected ?? "")
                .MakeSeveralAttempts()
                .OnFailure(error =>
                {
                    Log.Error("The achievement can't be shown: " + error);
                    Load();
                })
        );
    }

    public void SetAchievementGroupProgress(AchievementGroup group, long delta)
    {
        // Groups without an entry advance on the screen only; nothing of them is sent by Upload.
        if (_unseen.TryGetValue(group, out int unseen))
            _unseen[group] = unseen + (int)delta;
        // The array fixes the choice before the loop begins, since the loop unlocks achievements
        // and handlers of Obtained may run other code.
        foreach (var achievement in Achievements.Where(each => each.Group == group && !each.IsUnlocked).ToArray())
        {
            bool isReached = achievement.Advance(delta);
            PlatformAchievements.SetAchievementProgress(achievement.Id, achievement.CurrentProgress, achievement.MaxProgress);
            if (!isReached)
                continue;
            PlatformAchievements.UnlockAchievement(achievement.Id);
            // A load may bring the achievement back as not yet reached, and it may then be reached
            // a second time. The set keeps it from being announced again until the next login.
            if (_announced.Add(achievement.Id))
                Obtained.Raise(World, achievement);
            // Each achievement reached is one step for this group: two reached at once give two
            // steps. Its own achievements don't count towards it, or the call would feed itself.
            if (group != AchievementGroup.Mercavia)
                SetAchievementGroupProgress(AchievementGroup.Mercavia, 1);
        }
    }

    /// <summary>He may have reached some elsewhere.</summary>
    void BringPlatformUpToDate()
    {
        foreach (var achievement in Achievements)
            if (achievement.IsUnlocked && !PlatformAchievements.IsAchievementUnlocked(achievement.Id))
                PlatformAchievements.UnlockAchievement(achievement.Id);
    }

    public void Upload()
    {
        // Groups with nothing new are left out: GetSet 1 and Patron 0 send GetSet alone.
        // ToDictionary makes a copy, so setting the counts to zero below doesn't touch what is
        // sent.
        var told = _unseen.Where(group => group.Value > 0).ToDictionary();
        if (told.Count == 0)
        {
            // Even with nothing to tell, the server may have counted other groups, so the list is
            // fetched anyway.
            Load();
            return;
        }
        // Set to zero before the call goes out, so that steps made while it runs are kept for the
        // next upload.
        foreach (var group in told.Keys)
            _unseen[group] = 0;
        GameService.ExecuteCloudScript(
            CloudScripts
                .AdvanceAchievements.WithPayload(told)
                .MakeSeveralAttempts()
                .OnSuccess(Load)
                .OnFailure(error => Log.Error("What was achieved isn't counted: " + error))
        );
    }
}
