namespace Mercavia.Services;

/// <summary>
/// Named numbers of the players, by which they are ranked. Those that the backend's content names begin anew each day, week or month; each
/// such time is a version of its own, and the others are always at version 0. Of those who have as much, who came to it first stands before the others.
/// </summary>
sealed class Statistics(BackendCall call)
{
    /// <summary>Versions count from 1, which began with January 2025: the calendar's first day was the sixth.</summary>
    static int FirstOf(Period period) => period == Period.Day ? 6 : 1;

    Database Database => call.Database;

    /// <summary>All that a player has ever had, by their present values.</summary>
    public List<Statistic> Read(string player) =>
        [
            .. Database
                .Rows<string>($"select distinct name from score where account = {player} order by name")
                .Select(name => new Statistic(name, Get(player, name))),
        ];

    public int Get(string player, string name) => Get(player, name, VersionOf(name));

    /// <summary>What he had in one of the times for which it counts.</summary>
    public int Get(string player, string name, int version) =>
        Database.First<int>($"select value from score where account = {player} and name = {name} and version = {version}");

    public void Set(string player, string name, int value) => Set(player, name, value, VersionOf(name));

    /// <summary>Changes what a player has, if he has anything of it at present, be it 0.</summary>
    public void Update(string player, string name, long value) =>
        Database.Note(
            $"""
            update score set value = {Limit(value)}, reached = {DrawMoment()}
            where name = {name} and version = {VersionOf(name)} and account = {player} and value <> {Limit(value)}
            """
        );

    void Set(string player, string name, long value, int version) =>
        Database.Run(
            $"""
            insert into score (name, version, account, value, reached) values ({name}, {version}, {player}, {Limit(value)}, {DrawMoment()})
            on conflict (name, version, account) do update set value = excluded.value, reached = excluded.reached
            where score.value <> excluded.value
            """
        );

    static long Limit(long value) => Math.Clamp(value, 0, int.MaxValue);

    /// <summary>The present time, in ticks. Partners win at the same moment, and lots decide between them.</summary>
    long DrawMoment() => call.Now.Ticks + Random.Shared.NextInt64(TimeSpan.TicksPerMillisecond);

    /// <param name="time">When he earned it, if not now: what has begun anew since stays as it is.</param>
    public void Add(string player, string name, long value, DateTime? time = null)
    {
        int version = VersionOf(name, time);
        Set(player, name, Get(player, name, version) + value, version);
    }

    /// <summary>Keeps a value if the player has never had a higher one.</summary>
    /// <inheritdoc cref="Add"/>
    public void Raise(string player, string name, long value, DateTime? time = null)
    {
        int version = VersionOf(name, time);
        if (value > Get(player, name, version))
            Set(player, name, value, version);
    }

    /// <param name="time">Null for now.</param>
    public int VersionOf(string name, DateTime? time = null) =>
        PeriodOf(name) is { } period ? call.Calendar.Find(period, time ?? call.Now) + FirstOf(period) : 0;

    /// <summary>When a version ends or ended, in UTC; null for never.</summary>
    public DateTime? EndOf(string name, int version) =>
        PeriodOf(name) is { } period ? call.Calendar.StartOf(period, version - FirstOf(period) + 1) : null;

    /// <summary>The versions in which a player has a value, the latest first.</summary>
    public List<int> Versions(string player, string name) =>
        Database.Rows<int>($"select version from score where account = {player} and name = {name} order by version desc limit 100");

    static Period? PeriodOf(string name) =>
        Content.Get<Dictionary<string, Period>>("StatisticsBeginAnew").TryGetValue(name, out var period) ? period : null;
}
