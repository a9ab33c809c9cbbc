using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a row of a leaderboard tells.</summary>
/// <param name="LeaderboardPlace">From 1; null for who isn't on the list.</param>
/// <param name="PlayerStatistic">How much he has, as it is read; empty for nothing.</param>
public sealed record LeaderboardPlayerData(
    bool IsMe,
    string Nickname,
    string PlayfabId,
    string? AvatarUrl,
    int? LeaderboardPlace,
    Phrase PlayerStatistic
)
{
    /// <summary>What his place brings.</summary>
    public IReadOnlyList<Thing> Prizes { get; init; } = [];

    /// <param name="write">Says how much somebody has; as a short sum by itself.</param>
    /// <param name="prizes">By place from 1.</param>
    public static LeaderboardPlayerData Of(
        ILeaderboardEntry entry,
        bool isMe,
        Func<int, string>? write = null,
        Func<int, IReadOnlyList<Thing>>? prizes = null
    )
    {
        int? place = entry.Position == LeaderboardData.NoPosition ? null : entry.Position + 1;
        return new(
            isMe,
            entry.DisplayName ?? LeaderboardData.DUMMY_NAME,
            entry.PlayerId,
            entry.AvatarUrl,
            place,
            place == null ? default(Phrase)
                : write != null ? write(entry.StatValue)
                : Formatter.MoneyToShortString(entry.StatValue)
        )
        {
            Prizes = place == null ? [] : prizes?.Invoke(place.Value) ?? [],
        };
    }
}
