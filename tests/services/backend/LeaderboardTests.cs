/*
 * Checks the ranking lists of the backend: how matches and ratings reach a list, who fills it
 * around a lone player, how ties fall and when prizes go out. A test signs in players by name,
 * feeds values through closed matches or the call test.rate, moves the shared clock and reads list
 * pages or letters. Signing in with the same name after a jump of the clock leads back to the same
 * account. A staked match needs its order: note it in Matches.Noted, take the stakes, close it.
 * The two sealed classes at the end run all this on one store each.
 */
namespace Mercavia.Services.Tests;

public abstract class LeaderboardTests(string store) : BackendTest(store)
{
    const string Daily = "Daily",
        Chips = "MonthlyChips",
        League = "league_road_adventures";

    /// <summary>
    /// The first midnight after the clock's start on 2 January, so it ends the first day's table
    /// and opens the second.
    /// </summary>
    static readonly DateTimeOffset Tomorrow = new(2030, 1, 3, 0, 0, 0, TimeSpan.Zero);

    [Fact]
    public async Task Who_is_new_finds_what_he_has_seen_on_each_list()
    {
        var ann = await SignIn("Ann");
        // The longest match doesn't count for the day. From the last one her rival, as new as she, ran away.
        foreach (var (i, turns, fortune) in new[] { (1, 40, 3), (2, 150, 12), (3, 151, 20), (4, 5, 2), (5, 1, 1) })
        {
            var rival = await SignIn($"Rival {i}");
            // Matches.Noted holds one match at a time, so it must be set before the stakes of that
            // match are taken.
            Matches.Noted = new NotedMatch($"{i}", "room", [ann.Id, rival.Id], 2500, IsLeague: true);
            Assert.Empty(TakeStakes());
            MatchPlayer[] seats =
            [
                new(ann.Id, "1", true, false, false, fortune * 1_000_000, 0),
                new(rival.Id, "2", false, false, HasLeft: i == 5, 50, 0, HasPlayed: i < 5),
            ];
            Service.CloseMatch($"{i}", () => new("Line", seats, Turns: turns, IsDeserted: i == 5));
        }
        // A new player has 5,000 chips, and five wins bring 2,500 each: 5,000 + 12,500 = 17,500.
        Assert.Equal(17_500, await ann.Balance("ch"));
        var lists = await Task.WhenAll(new[] { Daily, Chips, "league_railway_kings" }.Select(list => Read(ann, list)));
        // The day keeps the best single fortune, not the sum: 12 million from the match of 150
        // turns, since the 20 million took 151. The chips list shows the balance, and the league
        // the 12,500 won.
        Assert.Equal([12_000_000, 17_500, 12_500], lists.Select(list => list.Own!.Value));
    }

    [Fact]
    public async Task Rivals_fill_a_table_and_rise_with_its_time()
    {
        var ann = await SignIn("Ann");
        // Without a value of her own a player has no place, so Own is null rather than zero.
        Assert.Null((await Read(ann, Daily)).Own);
        await ann.Call("test.give", new Dictionary<string, int> { ["stardust"] = 900 });
        Assert.Equal(900, (await Read(ann, "Stardust")).Own?.Value);
        await ann.Call("test.rate", new Statistic(Daily, 7_000_000));
        // Noon is half of the day, and the rivals' values depend on how much of it has passed.
        Clock.Now = Tomorrow.AddHours(-12);
        ann = await SignIn("Ann");
        var noon = await Read(ann, Daily);
        // The best of 120 has left for her.
        Assert.Equal((int)Math.Ceiling(25_000_000 / 2 * Math.Pow(119 / 120.0, 3)), noon.Entries[0].Value);
        // The page stops at 100 entries although more rivals take part, and places count from 0.
        Assert.Equal(100, noon.Entries.Count);
        Assert.Equal(Enumerable.Range(0, 100), noon.Entries.Select(entry => entry.Place));
        Assert.Equal(
            noon.Entries.OrderByDescending(entry => entry.Value).Select(entry => entry.Value),
            noon.Entries.Select(entry => entry.Value)
        );
        // Her place works as an index into the entries only because 7 million puts her among the
        // first 100; the top rival has about 12.2 million at noon.
        Assert.Equal(ann.Id, noon.Entries[noon.Own!.Place].Player.PlayerId);
        Assert.Equal(Tomorrow.UtcDateTime, noon.Ends);

        Clock.Now = Tomorrow;
        ann = await SignIn("Ann");
        Assert.Null((await Read(ann, Daily)).Own);
        // Yesterday's table stays readable under its old version. The rivals kept rising until
        // midnight while she stood still at 7 million, so her final place is worse than at noon.
        var past = await Read(ann, Daily, noon.Version);
        Assert.True(past.Own!.Place > noon.Own.Place);
        // Today's table is noon.Version + 1, so + 2 asks for a day that hasn't begun.
        Assert.Equal(BackendErrorCode.InvalidRequest, await ann.Client.Error(new GetLeaderboard(Daily, noon.Version + 2)));
        Service.RunDueWork();
        // Whoever stands there can be looked up, and a league is counted in its stakes.
        var richest = (await Read(ann, "MonthlyChips")).Entries[0];
        var profile = await ann.Call("getPlayerPublicProfile", richest.Player.PlayerId);
        var told = profile!["ProfileAchievements"]!;
        Assert.Equal(richest.Value, (int)told["ChipsAmount"]!);
        // The invented record must be consistent: at least one win, and no more wins than games.
        Assert.InRange((int)told["WinCount"]!, 1, (int)told["GameCount"]!);
        Assert.All((await Read(ann, League)).Entries, entry => Assert.Equal(0, entry.Value % 1000));
    }

    [Fact]
    public async Task Among_many_people_are_no_rivals_and_everybody_has_a_place()
    {
        var ann = await SignIn("Ann");
        // The crowd's values run down from 2,000 in steps of one, so the first page ends at 1,901.
        await ann.Call("test.crowd", new Statistic(Daily, 1500));
        await ann.Call("test.rate", new Statistic(Daily, 1700));
        var board = await Read(ann, Daily);
        Assert.Equal(Enumerable.Range(0, 100).Select(i => 2000 - i), board.Entries.Select(entry => entry.Value));
        // One has as much as she.
        Assert.InRange(board.Own!.Place, 300, 301);
        var last = await SignIn("Bob");
        await last.Call("test.rate", new Statistic(Daily, 5));
        // Far down the list the place isn't counted out: it stops at the horizon, while the value
        // stays exact.
        Assert.Equal((LeaderboardPage.Horizon, 5), ((await Read(last, Daily)).Own!.Place, (await Read(last, Daily)).Own!.Value));
    }

    [Fact]
    public async Task Of_equals_who_had_it_first_stands_first()
    {
        // Whatever their accounts are called.
        var people = await Task.WhenAll(Enumerable.Range(0, 8).Select(i => SignIn($"Player {i}")));
        foreach (var player in people)
        {
            await player.Call("test.rate", new Statistic(Daily, 30_000_000));
            Clock.Now = Clock.Now.AddSeconds(1);
        }
        // Nothing more came to him.
        await people[0].Call("test.rate", new Statistic(Daily, 0));
        var board = await Read(people[0], Daily);
        Assert.Equal(people.Select(player => player.Id), board.Entries.Take(8).Select(entry => entry.Player.PlayerId));
        await people[0].Call("test.crowd", new Statistic(Daily, 150));
        // With a crowd on the list the places are read again, one by one, and the order among
        // equals must be the same.
        Assert.Equal(Enumerable.Range(0, 8), await Task.WhenAll(people.Select(async player => (await Read(player, Daily)).Own!.Place)));
    }

    [Fact]
    public async Task Prizes_follow_the_table_once_the_last_match_is_over()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        Service.RunDueWork();
        await ann.Call("test.rate", new Statistic(Daily, 30_000_000));
        Clock.Now = Tomorrow.AddMinutes(-1);
        (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // Among friends there's nothing to win: nobody waits for them.
        Matches.Noted = new NotedMatch("endless", "room", [ann.Id, bob.Id], 0);
        await ann.Call("startGameV2NoBet", new StartGameInfo("room"));
        Matches.Noted = new NotedMatch("late", "room", [ann.Id, bob.Id], 500);
        // This match starts one minute before midnight and has a stake, so the prizes of the day
        // have to wait for it.
        Assert.Empty(TakeStakes());
        Clock.Now = Tomorrow.AddMinutes(5);
        RunAll();
        Assert.Empty(await ReadLetters(bob));
        // What the last match brings counts for the day on which it began.
        Service.CloseMatch("late", () => new MatchResult(null, []));
        Clock.Now = Clock.Now.AddMinutes(1);
        // Both services run the work several times at once, yet exactly one letter may come of it.
        for (int i = 0; i < 3; i++)
            RunAll();
        Assert.Equal(["ch 2000, SD 50"], await ReadLetters(ann));
        Assert.Empty(await ReadLetters(bob));
    }

    [Fact]
    public async Task A_match_that_never_ends_holds_up_nobodys_prizes_and_counts_when_it_does()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        Service.RunDueWork();
        await ann.Call("test.rate", new Statistic(Daily, 30_000_000));
        Clock.Now = Tomorrow.AddMinutes(-1);
        (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        Matches.Noted = new NotedMatch("endless", "room", [ann.Id, bob.Id], 1);
        Assert.Empty(TakeStakes());
        // The open match holds back the prizes at 30 minutes past midnight but no longer at 36, so
        // the waiting has a limit in between.
        foreach (var (minutes, letters) in new[] { (30, 0), (36, 1) })
        {
            Clock.Now = Tomorrow.AddMinutes(minutes);
            for (int i = 0; i < 3; i++)
                RunAll();
            Assert.Equal(letters, (await ReadLetters(ann)).Length);
        }
        Service.CloseMatch("endless", () =>
            new("Line", [new(bob.Id, "2", true, false, false, 40_000_000, 0), new(ann.Id, "1", false, false, false, 50, 0)])
        );
        var now = await Read(bob, Daily);
        // The old day has been paid out, so the late result goes to the day now running and the
        // earlier one stays without a value for him. A match closed before the payout counts for
        // the day on which it began.
        Assert.Equal((40_000_000, null), (now.Own!.Value, (await Read(bob, Daily, now.Version - 1)).Own?.Value));
    }

    [Fact]
    public async Task Chips_are_rated_after_five_matches_and_a_late_one_counts_for_its_month()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        Service.RunDueWork();
        // Asking for the rating doesn't help before any match is played: her 5,000 chips stay off
        // the list.
        await ann.Call("UpdateChipsStatistic");
        Assert.Null((await Read(ann, Chips)).Own);
        for (int i = 0; i < 5; i++)
        {
            if (i == 4)
            {
                // The fifth match begins in the last minute of January and is closed at 00:29 on 1
                // February.
                Clock.Now = new(2030, 1, 31, 23, 59, 0, TimeSpan.Zero);
                (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
            }
            Matches.Noted = new NotedMatch($"{i}", "room", [ann.Id, bob.Id], 500);
            Assert.Empty(TakeStakes());
            if (i == 4)
            {
                await ann.Client.Ask(new SubtractCurrency("ch", 500));
                Clock.Now = Clock.Now.AddMinutes(30);
            }
            Service.CloseMatch($"{i}", () =>
                new("Line", [new(ann.Id, "1", true, false, false, 100, 0), new(bob.Id, "2", false, false, false, 50, 0)])
            );
        }
        (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        var now = await Read(ann, Chips);
        // The new month's table starts without her, as the fifth match went to January.
        Assert.Null(now.Own);
        // What she has spent at once, and told nobody, doesn't count.
        Assert.Equal((7000, 2500), (await Own(ann), await Own(bob)));
        RunAll();
        // The running month can't be claimed yet; the one before it can, but only once.
        Assert.NotNull(await ann.Refusal("GrantAwardsForMonthlyChips", now.Version));
        await ann.Call("GrantAwardsForMonthlyChips", now.Version - 1);
        Assert.NotNull(await ann.Refusal("GrantAwardsForMonthlyChips", now.Version - 1));
        Assert.Contains("gg 20, ch 5000", await ReadLetters(ann));

        async Task<int> Own(TestPlayer player) => (await Read(player, Chips, now.Version - 1)).Own!.Value;
    }

    [Fact]
    public async Task What_the_game_lists_nowhere_is_told_to_the_player_alone()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        await ann.Call("test.rate", new Statistic("GoldSpent", 5000));
        // The list itself is empty for others, while the player still reads her own value from the
        // same request.
        Assert.Empty((await Read(bob, "GoldSpent")).Entries);
        Assert.Equal(5000, (await Read(ann, "GoldSpent")).Own?.Value);
    }

    [Fact]
    public async Task Each_week_ends_with_prizes_for_every_table()
    {
        var ann = await SignIn("Ann");
        Service.RunDueWork();
        await ann.Call("test.rate", new Statistic(League, 1_000_000));
        await ann.Call("test.rate", new Statistic("tournamentPointsV22", 1000));
        // Thirty seconds into Monday both weekly tables have just ended.
        Clock.Now = new(2030, 1, 7, 0, 0, 30, TimeSpan.Zero);
        RunAll();
        // They wait for who comes back after months.
        Clock.Now = Clock.Now.AddDays(200);
        RunAll();
        // Nothing here fixes the order of the two letters, so they are sorted by length to compare
        // them.
        Assert.Equal(
            ["chips 4000, 103 2, gold 20", "character_44_08 1, 4401 3, gold 100"],
            (await ReadLetters(await SignIn("Ann"))).OrderBy(letter => letter.Length)
        );
    }

    /// <summary>
    /// Two services do their due work at the same moment, so whatever the tests count afterwards
    /// must also hold when both reach for the same job.
    /// </summary>
    void RunAll() => Parallel.Invoke(Service.RunDueWork, Second.RunDueWork);

    /// <summary>
    /// A null version asks for the table that is running now.
    /// </summary>
    static Task<LeaderboardPage> Read(TestPlayer player, string statistic, int? version = null) =>
        player.Client.Ask(new GetLeaderboard(statistic, version));

    /// <summary>
    /// Turns a letter into its goods as "id count" pairs in the order the answer has them, so the
    /// expected texts depend on that order.
    /// </summary>
    static async Task<string[]> ReadLetters(TestPlayer player) =>
        [
            .. (await player.Call("getMails"))!["mail"]!
                .AsArray()
                .Select(letter => string.Join(", ", letter!["items"]!.AsObject().Select(item => $"{item.Key} {item.Value}"))),
        ];
}

public sealed class LeaderboardOnSqlite() : LeaderboardTests(Sqlite);

public sealed class LeaderboardOnPostgres() : LeaderboardTests(Postgres);
