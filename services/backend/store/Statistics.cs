namespace Mercavia.Services;

/// <summary>Named numbers of the players, by which they are ranked.</summary>
sealed class Statistics(Database database)
{
    public List<Statistic> Read(string player) =>
        database.Rows($"select name, value from statistic where account = {player} order by name", row => new Statistic(
            row.GetString(0),
            row.GetInt32(1)
        ));

    public void Set(string player, string name, int value) =>
        database.Run(
            $"""
            insert into statistic (account, name, value) values ({player}, {name}, {value})
            on conflict do update set value = excluded.value
            """
        );
}
