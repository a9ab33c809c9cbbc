/*
 * Keeps one number per account and name in the statistic table, through the call's database.
 */
namespace Mercavia.Services;

/// <summary>Named numbers of the players, by which they are ranked.</summary>
sealed class Statistics(BackendCall call)
{
    /// <summary>
    /// Sorted by name, not by value.
    /// </summary>
    public List<Statistic> Read(string player) =>
        call.Database.Rows<Statistic>($"select name, value from statistic where account = {player} order by name");

    /// <summary>
    /// The new value replaces the old one, even a higher one: 30 set after 50 leaves 30.
    /// </summary>
    public void Set(string player, string name, int value) =>
        call.Database.Run(
            $"""
            insert into statistic (account, name, value) values ({player}, {name}, {value})
            on conflict (account, name) do update set value = excluded.value
            """
        );
}
