namespace Mercavia.Services;

/// <summary>When the game dresses up, for clients and server alike.</summary>
public static class Seasons
{
    /// <summary>Item of the emoji that everybody can throw in winter.</summary>
    public const string WinterEmoji = "377";

    /// <summary>From 18 December to 8 January.</summary>
    public static bool IsWinter(DateTime day) => day is { Month: 12, Day: >= 18 } or { Month: 1, Day: <= 8 };
}
