using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// What the player can be proud of. In a match he sees at once what he reaches; what stays is the server's own count, which comes after it.
/// </summary>
public interface IAchievementManager
{
    /// <summary>The list has come anew, or another one is shown in the profile.</summary>
    event Action? Changed;

    /// <summary>The player has just got there, once for each.</summary>
    event Action<Achievement>? Obtained;

    /// <summary>In their order; empty until they have come.</summary>
    IReadOnlyList<Achievement> Achievements { get; }

    /// <summary>The one that stands in the player's profile; null when he has chosen none.</summary>
    Achievement? Selected { get; }

    /// <summary>Asks for them anew.</summary>
    void Load();

    void Select(Achievement? achievement);

    /// <summary>Counts what the player has done. What only this program sees goes to the server, too, with <see cref="Upload"/>.</summary>
    void SetAchievementGroupProgress(AchievementGroup group, long delta = 1);

    /// <summary>Tells the server what it can't see, and asks for its count.</summary>
    void Upload();
}
