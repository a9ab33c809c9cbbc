namespace Mercavia.Services;

/// <summary>What a player shows of himself to others.</summary>
static class ProfileFunctions
{
    const string Key = "Showcase";

    /// <summary>Everybody who looks the player up has to load them.</summary>
    const int MaxShown = 100;

    /// <summary>All people are, until they say otherwise.</summary>
    public static bool IsOpenToFriendship(BackendCall call, string player) =>
        Residents.Find(player) == null && (call.Data.ReadState<ProfileShowcase>(player, Key)?.IsOpenToFriendship ?? true);

    /// <summary>Which of his achievements he shows; null until he has chosen.</summary>
    public static ShowcaseSettings? Settings(BackendCall call, string player) =>
        call.Data.ReadState<ProfileShowcase>(player, Key)?.ProfileSettings;

    [CloudFunction("updatePublicProfileShowcase")]
    static void Update(BackendCall call, ProfileShowcase showcase)
    {
        if (showcase.ProfileSettings is { } chosen && chosen.SelectedAchievements.Count + chosen.SelectedAnalytics.Count > MaxShown)
            throw new FunctionException("Nobody can show so much");
        call.Data.WriteState(
            call.PlayerId,
            Key,
            showcase with
            {
                ProfileSettings = showcase.ProfileSettings ?? Settings(call, call.PlayerId),
            }
        );
    }
}

/// <summary>What a player lets others see and do.</summary>
/// <param name="ProfileSettings">Null leaves them as they are.</param>
public sealed record ProfileShowcase(ShowcaseSettings? ProfileSettings, bool IsOpenToFriendship);

/// <summary>What he shows of his matches, by the game's numbers for it, place after place.</summary>
public sealed record ShowcaseSettings(IReadOnlyList<int> SelectedAchievements, IReadOnlyList<int> SelectedAnalytics)
{
    /// <summary>Until somebody has chosen others.</summary>
    public static IReadOnlyList<int> FirstAchievements { get; } =
    [
        (int)PublicProfileAchievementType.WinCount,
        (int)PublicProfileAchievementType.BuiltHotelsCount,
        (int)PublicProfileAchievementType.ChipsAmount,
    ];
}
