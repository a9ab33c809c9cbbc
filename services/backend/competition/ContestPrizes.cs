namespace Mercavia.Services;

/// <summary>
/// Pays the prizes of a contest by letter, when its time is over and so is the last match that counts for it (<see cref="MatchBook.IsOpenSince"/>). Each step is work that the store keeps,
/// so it happens once, whenever a server comes to it.
/// </summary>
static class ContestPrizes
{
    const string Paying = "payContest",
        Sending = "sendContestPrize";

    /// <summary>A match that began in the last moment may be on its way to the store.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    [EndOf(Period.Day)]
    static void EndDay(BackendCall call, int day) => End(call, Period.Day, day);

    [EndOf(Period.Week)]
    static void EndWeek(BackendCall call, int week) => End(call, Period.Week, week);

    [EndOf(Period.Month)]
    static void EndMonth(BackendCall call, int month) => End(call, Period.Month, month);

    static void End(BackendCall call, Period period, int number)
    {
        var end = call.Calendar.StartOf(period, number + 1);
        foreach (var contest in Contest.All.Where(contest => contest.Period == period))
            call.Due.Schedule(Paying, $"{contest.Statistic} {number}", end + Patience);
    }

    /// <summary>Sets down who gets what. From here on no place changes.</summary>
    [DueWork(Paying)]
    static void Pay(BackendCall call, string key)
    {
        var (contest, number) = Parse(key.Split(' '));
        var end = call.Calendar.StartOf(contest.Period, number + 1);
        if (new MatchBook(call).IsOpenSince(end))
        {
            call.Due.Schedule(Paying, key, call.Now + Patience);
            return;
        }
        int version = call.Statistics.VersionOf(contest.Statistic, call.Calendar.StartOf(contest.Period, number)),
            last = contest.ReadPrizes(call, number).Max(prize => prize.To);
        var winners = new Leaderboard(call, contest.Statistic, version)
            .Read(last)
            .FindAll(entry => Residents.Find(entry.Player.PlayerId) == null);
        if (winners.Count == 0 || !IsFirst(call, contest.Statistic, number))
            return;
        foreach (var entry in winners)
            call.Due.Schedule(Sending, $"{key} {entry.Place + 1} {entry.Player.PlayerId}", call.Now);
    }

    /// <summary>A contest that a wrong clock has ended before its time ends again.</summary>
    static bool IsFirst(BackendCall call, string name, int number) =>
        call.Database.Run($"insert into paid_contest (name, number) values ({name}, {number}) on conflict (name, number) do nothing") == 1;

    /// <summary>Each letter is work of its own, so that a full mailbox holds up nobody else.</summary>
    [DueWork(Sending)]
    static void Send(BackendCall call, string key)
    {
        string[] parts = key.Split(' ');
        var (contest, number) = Parse(parts);
        var (place, player) = (int.Parse(parts[2]), parts[3]);
        var prize = contest.ReadPrizes(call, number).FirstOrDefault(prize => prize.From <= place && place <= prize.To);
        // He may have deleted his account.
        if (prize == null || call.Accounts.Profile(player) == null)
            return;
        var letter = contest.Write(call, number, place) with { Items = new(prize.Goods) };
        // A full mailbox may have room tomorrow.
        if (!Mailbox.Send(call, player, letter, $"{contest.Statistic}-{number}-{player}"))
            call.Due.Schedule(Sending, key, call.Now.AddDays(1));
    }

    static (Contest Contest, int Number) Parse(string[] key) =>
        (Contest.All.First(contest => contest.Statistic == key[0]), int.Parse(key[1]));
}
