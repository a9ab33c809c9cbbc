namespace Mercavia.Services;

/// <summary>
/// Who stands where in a version of a statistic. Until there are enough people in it rivals fill it up: each who comes sends the best of them home.
/// The same table is shown to the players and followed by the prizes.
/// </summary>
sealed class Leaderboard(BackendCall call, string statistic, int version)
{
    /// <summary>Whoever is behind this place reads it in place of his own: nobody counts a hundred thousand players for him.</summary>
    const int Horizon = 10_000;

    readonly Rivals _rivals = Content.Get<Rivals>("Rivals");

    /// <summary>The best, in their order. Who has nothing has no place.</summary>
    public List<LeaderboardEntry> Read(int count)
    {
        var people = ReadPeople(Math.Max(count, _rivals.Count));
        var all = people.Count < _rivals.Count ? Mix(people) : people;
        return [.. all.Take(count).Select((entry, place) => entry with { Place = place })];
    }

    /// <summary>A player's own place, or null. It takes as long for the last as for the first.</summary>
    public LeaderboardEntry? Find(string player)
    {
        if (call.Statistics.Get(player, statistic, version) is not (> 0 and var value) || call.Accounts.Profile(player) is not { } profile)
            return null;
        // Each half reads just the part of the index that it counts.
        int place = call.Database.First<int>(
            $"""
            select (select count(*) from (
                select 1 from score where name = {statistic} and version = {version} and value > {value} limit {Horizon}) as better)
            + (select count(*) from (
                select 1 from score where name = {statistic} and version = {version} and value = {value} and account < {player}
                limit {Horizon}) as equal)
            """
        );
        return place >= _rivals.Count
            ? new(Math.Min(place, Horizon - 1), value, profile)
            // Rivals may stand before him.
            : Read(_rivals.Count).Find(entry => entry.Player.PlayerId == player);
    }

    List<LeaderboardEntry> ReadPeople(int count) =>
        [
            .. call
                .Database.Rows<Place>(
                    $"""
                    select account.id, account.name, account.avatar, score.value from score join account on account.id = score.account
                    where score.name = {statistic} and score.version = {version} and score.value > 0
                    order by score.value desc, score.account limit {count}
                    """
                )
                .Select(place => new LeaderboardEntry(0, place.Value, new(place.Id, place.Name, place.Avatar))),
        ];

    IEnumerable<LeaderboardEntry> Mix(List<LeaderboardEntry> people) =>
        people
            .Concat(_rivals.Find(call, statistic, version).Skip(people.Count).Where(rival => rival.Value > 0))
            .OrderByDescending(entry => entry.Value)
            .ThenBy(entry => entry.Player.PlayerId, StringComparer.Ordinal);

    sealed record Place(string Id, string? Name, string? Avatar, int Value);
}
