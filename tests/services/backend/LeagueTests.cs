/*
 * Checks the weekly leagues: which matches bring points, how often two players may meet, and the
 * quests with their prizes. The helpers carry a match through its steps: Gather signs the players
 * in and seats them through Sit, TakeStakes charges them, and End closes the match that
 * Matches.Noted still holds, with the first player as winner. Play does all of it against a fresh
 * rival. Names stand for accounts, so signing in "Marina" again finds her points and quests as
 * they were. Two sealed classes run the tests on one store each.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public sealed class LeagueTests() : LeagueTestsBase(Sqlite);

public sealed class LeagueTestsOnPostgres() : LeagueTestsBase(Postgres);

/// <summary>The leagues as the backend keeps them. The clock begins on a Wednesday.</summary>
public abstract class LeagueTestsBase(string store) : BackendTest(store)
{
    /// <summary>
    /// A league's points are kept as a statistic whose name is the league's own with a prefix, and
    /// this is also the name of its list.
    /// </summary>
    const string League = "bicycle_marathon",
        Rating = "league_" + League;

    [Fact]
    public async Task Each_week_has_its_leagues()
    {
        var marina = await SignIn("Marina");
        var data = (await marina.Client.Ask(new GetTitleData(["LeaguesCurrentIterations"])))["LeaguesCurrentIterations"];
        var league = JsonNode.Parse(data)![League]!;
        // The week runs from Monday midnight to the next Monday midnight, around the Wednesday on
        // which the clock starts.
        Assert.Equal(("2029-12-31T00:00:00Z", "2030-01-07T00:00:00Z"), ((string?)league["startDate"], (string?)league["endDate"]));
        Assert.DoesNotContain("@", data, StringComparison.Ordinal);
    }

    [Theory]
    // On another table everything is the same, but nobody rises.
    [InlineData(250, true, 2, 250)]
    [InlineData(250, false, 2, 0)]
    [InlineData(300, true, 2, 0)]
    [InlineData(250, true, 3, 0)]
    public async Task Who_wins_rises_in_the_league_of_his_stake(int stake, bool isLeague, int seats, int points)
    {
        // Ten minutes before the week ends; the match is closed eleven minutes later, in the next
        // week.
        Clock.Set("2030-01-06 23:50");
        var players = await Gather(stake, isLeague, [.. new[] { "Marina", "Kiko", "Ada" }.Take(seats)]);
        Assert.Empty(TakeStakes());
        // It counts for the week in which it began.
        Clock.Set("2030-01-07 00:01");
        players = await SignInAll("Marina", "Kiko", "Ada");
        // However soon the others ran away: he reads that he has won the chips, and these are what the league counts.
        End(players[..seats], isDeserted: true);
        var line = (await players[0].Call("finishGameV2", new { }))!["players"]![0]!;
        // With three seats at 250 the winner gets 250 × 2 = 500 and ends with 5,500, though the
        // league counts nothing.
        Assert.Equal((true, stake * (seats - 1)), ((bool)line["isUncounted"]!, (int)line["reward"]!));
        Assert.Equal(5000 + stake * (seats - 1), await players[0].Balance("ch"));
        // Version 261 is the week that ends at this midnight. Without points there may be no entry
        // at all, which is read as 0.
        var table = await players[0].Client.Ask(new GetLeaderboard(Rating, Version: 261));
        Assert.Equal(points, table.Own?.Value ?? 0);
    }

    [Fact]
    public async Task Two_meet_eight_times_a_week()
    {
        for (int i = 1; i <= 9; i++)
        {
            // Three meetings at 500 and five at 250 make eight. All count towards the limit,
            // though the first three belong to another stake.
            var players = await Gather(i < 4 ? 500 : 250, true, "Marina", "Kiko");
            Assert.Equal(i == 9 ? [players[1].Id] : [], await FindExcluded(players[0], League));
            Assert.Empty(TakeStakes());
            // Refused in the first three because the stake isn't this league's, and in the ninth
            // because the two have met too often.
            Assert.Equal(i is < 4 or 9, await players[0].Refusal("trackLeagueGame", League) != null);
            End(players);
        }
        var marina = await SignIn("Marina");
        // Only the meetings four to eight score: 5 × 250 = 1,250. The ninth adds nothing.
        Assert.Equal(5 * 250, await CountPoints(marina));
        Clock.Set("2030-01-07 00:00");
        marina = await SignIn("Marina");
        await marina.Call("SyncLeaguesCurrentIterations");
        // With the new week the count of meetings starts again, so the rival is no longer
        // excluded.
        Assert.Empty(await FindExcluded(marina, League));
    }

    [Fact]
    public async Task A_quest_is_done_in_its_league_and_pays_once()
    {
        var players = await Play(250, done: 1);
        Assert.Equal((1, 2), await ReadQuest(players[0]));
        Assert.False((bool)(await Take(players[0]))!["RewardIssued"]!);
        // A match at another stake doesn't move this league's quest, so it stays at 1 of 2.
        players = await Play(500, done: 1);
        // What his client says isn't believed.
        await players[0].Call("updateLeaguesTasks", new Dictionary<string, int> { [League] = 5 });
        Assert.Equal((1, 2), await ReadQuest(players[0]));
        players = await Play(250, done: 3);
        // 1 + 3 would be 4, but progress stops at what the quest needs.
        Assert.Equal((2, 2), await ReadQuest(players[0]));
        int gold = await players[0].Balance("gg");
        Assert.True((bool)(await Take(players[0]))!["RewardIssued"]!);
        // Taking it a second time is no error: the answer says that nothing was issued, and the
        // gold rises by 2 only once.
        Assert.False((bool)(await Take(players[0]))!["RewardIssued"]!);
        Assert.Equal(gold + 2, await players[0].Balance("gg"));
        Assert.Equal("There is no such league", await players[0].Refusal("giveRewardForQuest", new LeagueQuestGiveRewardRequest("none")));
    }

    [Fact]
    public async Task The_prize_of_a_quest_that_nobody_has_taken_comes_by_letter()
    {
        var players = await Play(250, done: 2);
        // After two days another quest is running, so the finished one can no longer be taken by
        // hand and the due work sends its gold.
        Clock.Now = Clock.Now.AddDays(2);
        Service.RunDueWork();
        players = await SignInAll("Marina");
        Assert.Equal(0, (await ReadQuest(players[0])).Has);
        var letter = Assert.Single((await players[0].Call("getMails"))!["mail"]!.AsArray())!;
        Assert.Equal(2, (int)letter["items"]!["gold"]!);
    }

    [Fact]
    public async Task A_prize_taken_while_the_clock_was_weeks_ahead_keeps_back_no_other()
    {
        var now = Clock.Now;
        // The same quest comes back.
        foreach (int rounds in new[] { 7, 0 })
        {
            Clock.Now = now.AddDays(rounds * Content.Get<Dictionary<string, int>>("LeagueQuests").Count);
            var players = await Play(250, done: 2);
            Assert.True((bool)(await Take(players[0]))!["RewardIssued"]!);
        }
    }

    /// <summary>
    /// They sign in side by side, but the array keeps the order of the names, on which the tests
    /// rely for the winner.
    /// </summary>
    Task<TestPlayer[]> SignInAll(params string[] names) => Task.WhenAll(names.Select(SignIn));

    /// <summary>Players at one table.</summary>
    async Task<TestPlayer[]> Gather(int stake, bool isLeague, params string[] names)
    {
        var players = await SignInAll(names);
        Sit(stake, isLeague, players);
        return players;
    }

    /// <summary>
    /// Every match gets a new id and replaces the one noted before, so a match must be closed
    /// before the next is seated.
    /// </summary>
    void Sit(int stake, bool isLeague, TestPlayer[] players) =>
        Matches.Noted = new NotedMatch($"{Guid.NewGuid()}", "room", [.. players.Select(player => player.Id)], stake, IsLeague: isLeague);

    /// <summary>A match in which the first one buys so many cities from the other.</summary>
    async Task<TestPlayer[]> Play(int stake, int done)
    {
        // A new rival each time keeps the limit of meetings out of the quest tests.
        var players = await Gather(stake, true, "Marina", $"Rival {Guid.NewGuid()}");
        Assert.Empty(TakeStakes());
        End(players, deeds: new Dictionary<string, long> { ["buyOut"] = done });
        return players;
    }

    /// <summary>
    /// Seat 0 wins. The deeds are written for every player, though the tests read only the first
    /// one's quest.
    /// </summary>
    void End(TestPlayer[] players, IReadOnlyDictionary<string, long>? deeds = null, bool isDeserted = false) =>
        Service.CloseMatch(Matches.Noted!.Id, () =>
            new(
                "Line",
                [.. players.Select((player, i) => new MatchPlayer(player.Id, $"{i}", i == 0, false, false, 9, 0, Deeds: deeds))],
                Turns: 40,
                IsDeserted: isDeserted
            )
        );

    /// <summary>
    /// A player who has never scored doesn't have the statistic, which counts as 0.
    /// </summary>
    static async Task<int> CountPoints(TestPlayer player) =>
        (await player.Client.Ask(new GetStatistics())).Find(statistic => statistic.Name == Rating)?.Value ?? 0;

    static async Task<string[]> FindExcluded(TestPlayer player, string league)
    {
        const string Key = "LeaguesExcludedPlayers";
        var data = (await player.Client.Ask(new GetUserData([Key], UserDataStore.ReadOnly)))[Key];
        // Single makes the test fail if the league is missing from the data or listed twice.
        return [.. BackendJson.Read<LeagueExcludedPlayersData[]>(data).Single(list => list.LeagueId == league).ExcludedPlayers];
    }

    static async Task<(int Has, int Needs)> ReadQuest(TestPlayer player)
    {
        // The quest is the only property under "quest", and its name differs from quest to quest,
        // so it is taken without naming it.
        var quest = (await player.Call("getLeaguesQuests"))!["quests"]![League]!["quest"]!.AsObject().Single().Value!;
        return ((int)quest["Has"]!, (int)quest["Needs"]!);
    }

    static async Task<JsonNode> Take(TestPlayer player) =>
        (await player.Call("giveRewardForQuest", new LeagueQuestGiveRewardRequest(League)))!;
}
