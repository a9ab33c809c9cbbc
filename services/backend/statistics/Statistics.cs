namespace Mercavia.Services;

/// <summary>
/// Named numbers of the players, by which they are ranked. Those that the backend's content names begin anew each day or month; each such
/// time is a version of its own, counted from 1, and the others are always at version 0.
/// </summary>
sealed class Statistics(BackendCall call)
{
    static readonly DateTime Start = new(2025, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    Database Database => call.Database;

    /// <summary>All that a player has ever had, by their present values.</summary>
    public List<Statistic> Read(string player) =>
        [
            .. Database
                .Rows<string>($"select distinct name from score where account = {player} order by name")
                .Select(name => new Statistic(name, Get(player, name))),
        ];

    public int Get(string player, string name) =>
        Database.First<int>($"select value from score where account = {player} and name = {name} and version = {VersionOf(name)}");

    public void Set(string player, string name, int value) =>
        Database.Run(
            $"""
            insert into score (name, version, account, value) values ({name}, {VersionOf(name)}, {player}, {value})
            on conflict (name, version, account) do update set value = excluded.value
            """
        );

    public void Add(string player, string name, int value) =>
        Set(player, name, (int)Math.Min((long)Get(player, name) + value, int.MaxValue));

    public int VersionOf(string name)
    {
        var months = (call.Now.Year - Start.Year) * 12 + call.Now.Month;
        return PaceOf(name) switch
        {
            "day" => (call.Now - Start).Days + 1,
            "month" => months,
            _ => 0,
        };
    }

    /// <summary>When a version ends or ended, in UTC; null for never.</summary>
    public DateTime? EndOf(string name, int version) =>
        PaceOf(name) switch
        {
            "day" => Start.AddDays(version),
            "month" => Start.AddMonths(version),
            _ => null,
        };

    /// <summary>The versions in which a player has a value, the latest first.</summary>
    public List<int> Versions(string player, string name) =>
        Database.Rows<int>($"select version from score where account = {player} and name = {name} order by version desc limit 100");

    /// <summary>Those with the highest values, best first.</summary>
    public List<LeaderboardEntry> Best(string name, int version, int from, int count) =>
        [
            .. Database
                .Rows<Place>(
                    $"""
                    select account.id, account.name, account.avatar, score.value from score join account on account.id = score.account
                    where score.name = {name} and version = {version} order by value desc, score.account limit {count} offset {from}
                    """
                )
                .Select((place, i) => new LeaderboardEntry(from + i, place.Value, new(place.Id, place.Name, place.Avatar))),
        ];

    /// <summary>How many are better than a player; null when he has no value there.</summary>
    public int? PlaceOf(string player, string name, int version)
    {
        var value = Database.First<int?>($"select value from score where account = {player} and name = {name} and version = {version}");
        return value == null
            ? null
            : Database.First<int>(
                $"""
                select count(*) from score where name = {name} and version = {version}
                and (value > {value} or value = {value} and account < {player})
                """
            );
    }

    static string? PaceOf(string name) => Content.Get<Dictionary<string, string>>("StatisticsBeginAnew").GetValueOrDefault(name);

    sealed record Place(string Id, string? Name, string? Avatar, int Value);
}
