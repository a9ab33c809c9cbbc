/*
 * Turns the server's state of one achievement into what the game shows, and lets
 * AchievementManager move it on locally through Advance. Progress stays at or below the goal, and
 * once unlocked the object doesn't change any more.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>An achievement, and how far the player is with it.</summary>
public sealed class Achievement(AchievementState state)
{
    public string Id { get; } = state.Achievement.Id;

    public AchievementGroup Group { get; } = state.Achievement.Group;

    public long MaxProgress { get; } = state.Achievement.Goal;

    /// <summary>
    /// A reached achievement shows its full goal, even where the server's count is lower.
    /// </summary>
    public long CurrentProgress { get; private set; } =
        state.IsReached ? state.Achievement.Goal : Math.Min(state.Has, state.Achievement.Goal);

    public bool IsUnlocked { get; private set; } = state.IsReached;

    /// <summary>
    /// The key must end in "name": Description cuts that off and puts "description" in its place.
    /// </summary>
    public LocaleKey Name { get; } = state.Achievement.Name;

    public Picture Picture { get; } = Picture.Named(state.Achievement.Picture);

    /// <summary>What is to be done, with the goal in it.</summary>
    public string Description => Localization.GetTranslation(Name.Value![..^"name".Length] + "description", (double)MaxProgress);

    /// <summary>"38 / 150"</summary>
    public LiveWords Fraction => Formatter.ShortProgress(CurrentProgress, MaxProgress);

    /// <summary>Whether it's reached by this.</summary>
    internal bool Advance(long value)
    {
        if (IsUnlocked)
            return false;
        // What goes beyond the goal is cut: 38 and 200 more of 150 give 150, and true is returned.
        // Later calls give false, so an achievement is reached only once per object.
        CurrentProgress = Math.Min(CurrentProgress + value, MaxProgress);
        return IsUnlocked = CurrentProgress == MaxProgress;
    }
}

public static class AchievementTexts
{
    extension(AchievementDefinition achievement)
    {
        // Ids that begin with "base" have keys without "txt_": "base1" gives
        // "achievements_base1_name", "x" gives "achievements_txt_x_name".
        public LocaleKey Name => $"achievements_{(achievement.Id.StartsWith("base") ? "" : "txt_")}{achievement.Id}_name";
    }
}
