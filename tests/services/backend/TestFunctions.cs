namespace Mercavia.Services.Tests;

/// <summary>Cloud functions that only tests register.</summary>
static class TestFunctions
{
    static TestFunctions()
    {
        CloudFunctions.Register(typeof(TestFunctions));
        DueWork.Register(typeof(TestFunctions));
    }

    /// <summary>Call it before the first use.</summary>
    public static void Register() { }

    [CloudFunction("test.send")]
    static object Send(BackendCall call, Letter letter)
    {
        call.Pay(Currencies.Chips, letter.Chips, "sent");
        call.Inventory.Grant(letter.To, new Dictionary<string, int> { ["chips"] = letter.Chips }, "received");
        return new { letter.Chips, left = call.Inventory.Balance(call.PlayerId, Currencies.Chips) };
    }

    [CloudFunction("test.give")]
    static void Give(BackendCall call, Dictionary<string, int> goods) => call.Grant(goods, "given");

    [CloudFunction("test.win")]
    static void Win(BackendCall call, int cups) => call.Statistics.Add(call.PlayerId, "BattlePassPoints", cups);

    /// <summary>What the caller has in a record was written when it could be as long as one liked.</summary>
    [CloudFunction("test.swell")]
    static void Swell(BackendCall call, string key) =>
        call.Database.Run(
            $"update player_data set value = value || {new string(' ', 900_000)} where account = {call.PlayerId} and key = {key}"
        );

    /// <summary>Gives the caller something, and says much.</summary>
    [CloudFunction("test.praise")]
    static string Praise(BackendCall call)
    {
        call.Statistics.Add(call.PlayerId, "BattlePassPoints", 1);
        return new string('!', 50_000);
    }

    /// <summary>Letters of all answers that are kept for the caller.</summary>
    [CloudFunction("test.weigh")]
    static long Weigh(BackendCall call) =>
        call.Database.First<long>($"select sum(length(body)) from answer where account = {call.PlayerId}");

    /// <summary>The caller has had this name since before there were rules for names.</summary>
    [CloudFunction("test.call")]
    static void Name(BackendCall call, string name) => call.Database.Run($"update account set name = {name} where id = {call.PlayerId}");

    [CloudFunction("test.rate")]
    static void Rate(BackendCall call, Statistic statistic) => call.Statistics.Add(call.PlayerId, statistic.Name, statistic.Value);

    /// <summary>What changed all balances, by player, reason and currency.</summary>
    [CloudFunction("test.ledger")]
    static List<RushTests.Entry> ReadLedger(BackendCall call) =>
        call.Database.Rows<RushTests.Entry>(
            $"select account, reason, currency, cast(sum(change) as bigint), count(*) from balance_change group by account, reason, currency"
        );

    /// <summary>So many people come, who have 2000, 1999 and so on.</summary>
    [CloudFunction("test.crowd")]
    static void Fill(BackendCall call, Statistic statistic)
    {
        call.Database.Run(
            $"""
            with recursive numbers (n) as (select 1 union all select n + 1 from numbers where n < {statistic.Value})
            insert into account (id, entity, created) select 'C' || n, 'C' || n, 0 from numbers
            """
        );
        call.Database.Run(
            $"""
            insert into score (name, version, account, value)
            select {statistic.Name}, {call.Statistics.VersionOf(statistic.Name)}, id, 2001 - cast(substr(id, 2) as integer)
            from account where id like 'C%' and created = 0
            """
        );
    }

    /// <summary>Pays first and finds out later that it can't go on.</summary>
    [CloudFunction("test.fail")]
    static void Fail(BackendCall call, string how)
    {
        call.Pay(Currencies.Chips, 10, "for nothing");
        throw how == "refuse" ? new FunctionException("No") : new InvalidOperationException(how);
    }

    [CloudFunction("test.wait")]
    static void Wait(BackendCall call, int minutes) => call.Due.Schedule("test.gift", call.PlayerId, call.Now.AddMinutes(minutes));

    [DueWork("test.gift")]
    static void Give(BackendCall call, string player) =>
        call.Inventory.Grant(player, new Dictionary<string, int> { ["gold"] = 1 }, "a gift");

    /// <summary>From now on each day, week and month leaves him something.</summary>
    [CloudFunction("test.save")]
    static void Save(BackendCall call) => call.Statistics.Set(call.PlayerId, "saver", 1);

    [EndOf(Period.Day)]
    static void EndDay(BackendCall call, int day) => GiveAll(call, "stardust", $"day {day}");

    [EndOf(Period.Week)]
    static void EndWeek(BackendCall call, int week) => GiveAll(call, "gold", $"week {week}");

    [EndOf(Period.Month)]
    static void EndMonth(BackendCall call, int month) => GiveAll(call, "chips", $"month {month}");

    static void GiveAll(BackendCall call, string currency, string reason)
    {
        foreach (string player in call.Database.Rows<string>($"select account from score where name = {"saver"}"))
            call.Inventory.Grant(player, new Dictionary<string, int> { [currency] = 1 }, reason);
    }

    [CloudFunction("test.write")]
    static void Write(BackendCall call, string about) =>
        Mailbox.Send(call, call.PlayerId, new Mail("header", "text", Items: new Dictionary<string, int> { ["chips"] = 500 }), about);

    [JsonCamelCase]
    sealed record Letter(string To, int Chips);
}
