/*
 * Turns a page from the backend into a read-only board, whose rows get names prepared by the
 * caller and whose User is filled even when the page has no entry for him.
 */
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="ILeaderboard"/>
public sealed class LeaderboardData : ILeaderboard
{
    /// <summary>For who has no name.</summary>
    public const string DUMMY_NAME = "Wanderer";

    /// <summary>Of who isn't on the list.</summary>
    public const int NoPosition = int.MaxValue - 1;

    /// <param name="names">Those of the entries and the player's own, as they may be shown.</param>
    public LeaderboardData(LeaderboardPage page, IReadOnlyList<string> names, IUserInfo user)
    {
        (ResetTime, StatisticName, Version) = (page.Ends, page.Statistic, page.Version);
        // Pairs by index, so names must keep the order of the entries. Zip stops at the shorter
        // list: 100 entries with 98 names would lose the last two.
        EntriesArray = [.. page.Entries.Zip(names, static (entry, name) => new Entry(entry, name))];
        // Without an own entry he gets the value 0 and NoPosition, which LeaderboardPlayerData.Of
        // shows as no place.
        User =
            page.Own != null
                ? new Entry(page.Own, user.Name)
                : new Entry(new(NoPosition, 0, new(user.MasterId, user.Name, user.AvatarName)), user.Name);
    }

    public DateTime? ResetTime { get; }

    public IReadOnlyList<ILeaderboardEntry> EntriesArray { get; }

    public ILeaderboardEntry User { get; }

    public string StatisticName { get; }

    public int Version { get; }

    sealed class Entry(LeaderboardEntry entry, string name) : ILeaderboardEntry
    {
        public string PlayerId => entry.Player.PlayerId;

        public string DisplayName { get; } = string.IsNullOrWhiteSpace(name) ? DUMMY_NAME : name;

        public string? AvatarUrl => entry.Player.AvatarUrl;

        public int StatValue => entry.Value;

        public int Position => entry.Place;
    }
}
