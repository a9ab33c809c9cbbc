namespace Mercavia.Services;

/// <summary>
/// Who stands where in a version of a statistic. Until there are enough people in it rivals fill it up: each who comes sends home the best of those whom he
/// could catch up with. A crowd that has hardly played lifts nobody to the top.
/// The same table is shown to the players and followed by the prizes.
/// </summary>
sealed class Leaderboard(BackendCall call, string statistic, int version)
{
    /// <summary>So many times as much as he has somebody could still get.</summary>
    const int Reach = 2;

    readonly Rivals _rivals = Content.Get<Rivals>("Rivals");

    /// <summary>The best, in their order. Who has nothing has no place.</summary>
    public List<LeaderboardEntry> Read(int count)
    {
        var people = ReadPeople(Math.Max(count, _rivals.Count));
        var all = people.Count < _rivals.Count ? Mix(people) : people;
        return [.. all.Take(count).Select((entry, place) => entry with { Place = place })];
    }

    /// <summary>A player's own place, or null. It takes the last no longer than the thousandth.</summary>
    public LeaderboardEntry? Find(string player)
    {
        // Each half of the sum reads just the part of the index that it counts.
        var own = call.Database.First<Own>(
            $"""
            select account.id, account.name, account.avatar, own.value, (select count(*) from (
                select 1 from score where name = own.name and version = own.version and value > own.value
                limit {LeaderboardPage.Horizon}) as better)
            + (select count(*) from (
                select 1 from score
                where name = own.name and version = own.version and value = own.value and (reached, account) < (own.reached, own.account)
                limit {LeaderboardPage.Horizon}) as equal)
            from score as own join account on account.id = own.account
            where own.name = {statistic} and own.version = {version} and own.account = {player} and own.value > 0
            """
        );
        if (own?.Place < _rivals.Count)
            // Rivals may stand before him.
            return Read(_rivals.Count).Find(entry => entry.Player.PlayerId == player);
        return own == null
            ? null
            : new(Math.Min(own.Place, LeaderboardPage.Horizon), own.Value, call.Accounts.Describe(own.Id, own.Name, own.Avatar));
    }

    List<LeaderboardEntry> ReadPeople(int count) =>
        [
            .. call
                .Database.Rows<Place>(
                    $"""
                    select account.id, account.name, account.avatar, score.value from score join account on account.id = score.account
                    where score.name = {statistic} and score.version = {version} and score.value > 0
                    order by score.value desc, score.reached, score.account limit {count}
                    """
                )
                .Select(place => new LeaderboardEntry(0, place.Value, call.Accounts.Describe(place.Id, place.Name, place.Avatar))),
        ];

    IEnumerable<LeaderboardEntry> Mix(List<LeaderboardEntry> people)
    {
        var rivals = _rivals.Find(call, statistic, version).ToList();
        foreach (var person in people.Take(rivals.Count))
        {
            int best = rivals.FindIndex(rival => rival.Value <= Reach * (long)person.Value);
            rivals.RemoveAt(best >= 0 ? best : rivals.Count - 1);
        }
        return people
            .Concat(rivals.Where(rival => rival.Value > 0))
            // Of equals people come first.
            .OrderByDescending(entry => entry.Value);
    }

    sealed record Own(string Id, string? Name, string? Avatar, int Value, int Place);

    sealed record Place(string Id, string? Name, string? Avatar, int Value);
}
