/*
 * Tests the prizes of two monthly passes: one opens its tiers by cups that are won, the other by
 * gold that is spent. Prizes are claimed by calls while the month lasts. Once Clock reaches
 * NextMonth, what was reached but not taken comes by letter, sent by RunDueWork or by the player's
 * own call. Several tests let calls or both services compete, since a prize must come once whoever
 * is first.
 */
namespace Mercavia.Services.Tests;

public abstract class PassTests(string store) : BackendTest(store)
{
    const string Claim = "claimBattlePassReward",
        Season = "getCurrentBattlePassEvent",
        Rest = "sendUnclaimedBattlePassRewards",
        TooEarly = "The prize isn't reached yet",
        Unknown = "There is no such prize";

    static readonly DateTimeOffset NextMonth = new(2030, 2, 1, 0, 0, 0, TimeSpan.Zero);

    [Fact]
    public async Task Each_bundle_of_a_reached_tier_is_taken_once()
    {
        var ann = await SignIn("Ann");
        // Tier 0 opens at 50 cups, so 49 are one too few. The 51 that follow make 100, which opens
        // tier 1 but not tier 2.
        await ann.Call("test.win", 49);
        Assert.Equal(TooEarly, await ann.Refusal(Claim, new InvestorPassClaim(0, 0)));
        await ann.Call("test.win", 51);
        Assert.Equal(TooEarly, await ann.Refusal(Claim, new InvestorPassClaim(1, 2)));
        // The first number is the track, 0 or 1, and the second the tier, 0 to 29. These pairs lie
        // just outside or at the ends of int, and must get a refusal like any other.
        foreach (var (level, index) in new[] { (0, -1), (0, 30), (2, 0), (-1, 0), (int.MaxValue, int.MinValue) })
            Assert.Equal(Unknown, await ann.Refusal(Claim, new InvestorPassClaim(level, index)));

        int chips = await ann.Balance("ch");
        var refusals = await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => ann.Refusal(Claim, new InvestorPassClaim(0, 0))));
        Assert.Single(refusals, refusal => refusal == null);
        // An answer that was lost is asked for again.
        var again = ann.Request(Claim, new InvestorPassClaim(1, 1));
        // One request sent twice is answered twice but paid once: the chips rise by 200 for the
        // race above and by 400 for this.
        var answers = new[] { await ann.Client.Ask(again), await ann.Client.Ask(again) };
        Assert.All(answers, answer => Assert.Contains("true", answer.Result));
        Assert.Equal(chips + 200 + 400, await ann.Balance("ch"));

        var season = BackendJson.Read<InvestorPassSeason>((await ann.Call(Season))!.ToJsonString());
        Assert.Equal((100, 30), (season.Cups, season.Tiers.Count));
        Assert.Equal((NextMonth - Clock.Now).TotalSeconds, season.EndTimer);
        Assert.Equal(
            [
                [true, false],
                [false, true],
            ],
            season.Progression!.Select(track => track.Take(2))
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_was_left_when_the_month_ended_comes_by_one_letter(bool isServerFirst)
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        Service.RunDueWork();
        // With 110 cups Ann reaches two tiers on both tracks, which makes four bundles. She takes
        // the 200 chips of the first, so the letter holds the other three: a ticket, 30 stardust
        // and 400 chips. Bob's 10 cups reach nothing, and he gets no letter.
        await ann.Call("test.win", 110);
        await bob.Call("test.win", 10);
        await ann.Call(Claim, new InvestorPassClaim(0, 0));
        // One tick before the end the month still runs, so there is nothing to send yet.
        Clock.Now = NextMonth.AddTicks(-1);
        Assert.False((bool)(await ann.Call(Rest))!);

        Clock.Now = NextMonth;
        (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // Cups count from zero in the new month, so what was open yesterday can't be claimed any
        // more.
        Assert.Equal(TooEarly, await ann.Refusal(Claim, new InvestorPassClaim(0, 1)));
        // If the services were first, Ann's own call finds nothing left and says false; otherwise
        // it sends the letter and says true. The services run again below in both cases, and there
        // must still be one letter.
        if (isServerFirst)
            Parallel.Invoke(Service.RunDueWork, Second.RunDueWork);
        Assert.Equal(!isServerFirst, (bool)(await ann.Call(Rest))!);
        Assert.False((bool)(await ann.Call(Rest))!);
        Parallel.Invoke(Service.RunDueWork, Second.RunDueWork);
        Assert.Equal(["chips 400, stardust 30, tournamentTickets 1"], await ReadLetters(ann));
        Assert.Empty(await ReadLetters(bob));
        Assert.Equal(0, (int)(await ann.Call(Season))!["cups"]!);
    }

    [Fact]
    public async Task Who_has_no_room_for_the_letter_gets_it_later()
    {
        var ann = await SignIn("Ann");
        Service.RunDueWork();
        await ann.Call("test.win", 50);
        Clock.Now = NextMonth.AddDays(-1);
        ann = await SignIn("Ann");
        // A hundred letters fill the mailbox, so the work at the month's end can't deliver. It
        // must keep the prize until a later run finds room.
        for (int i = 0; i < 100; i++)
            await ann.Call("test.write", $"{i}");
        Clock.Now = NextMonth;
        Service.RunDueWork();
        ann = await SignIn("Ann");
        for (int i = 0; i < 100; i++)
            await ann.Call("deleteMail", $"{i}");
        Clock.Now = NextMonth.AddDays(1);
        Service.RunDueWork();
        Assert.Equal(["chips 200, stardust 30"], await ReadLetters(await SignIn("Ann")));
    }

    [Fact]
    public async Task Gold_that_is_spent_leads_to_the_prizes_of_the_gold_pass()
    {
        const string Grant = "grantGoldPassReward";
        var ann = await SignIn("Ann");
        Service.RunDueWork();
        await ann.Call("test.give", new Dictionary<string, int> { ["gold"] = 500 });
        // 49 gold isn't enough for the first rank, and chips don't count at all. With the next 151
        // the progress is 200.
        await ann.Client.Ask(new SubtractCurrency("gg", 49));
        await ann.Client.Ask(new SubtractCurrency("ch", 1000));
        Assert.Equal(TooEarly, await ann.Refusal(Grant, "RankOne"));
        await ann.Client.Ask(new SubtractCurrency("gg", 151));
        foreach (string rank in new[] { "", "rankone", "RankFour", "free 0" })
            Assert.Equal(Unknown, await ann.Refusal(Grant, rank));
        var refusals = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => ann.Refusal(Grant, "RankOne")));
        Assert.Single(refusals, refusal => refusal == null);
        Assert.Single((await ann.Client.Ask(new GetInventory())).Items, item => item.ItemId == "102");
        // The three flags tell what was taken, not what was reached: 200 also reaches the second
        // prize, which is still false here and comes by letter next month.
        Assert.Equal(new GoldPassProgress(NextMonth.UtcDateTime, 200, true, false, false), await ReadProgress());

        Clock.Now = NextMonth;
        ann = await SignIn("Ann");
        Service.RunDueWork();
        Assert.Equal(["103 1"], await ReadLetters(ann));
        Assert.Equal(0, (await ReadProgress()).Progress);

        async Task<GoldPassProgress> ReadProgress() =>
            BackendJson.Read<GoldPassProgress>((await ann.Call("getPlayerCurrentGoldPassProgress"))!.ToJsonString());
    }

    /// <summary>
    /// Other letters are left out by their header, and the items are sorted by name so that the
    /// text doesn't depend on their order.
    /// </summary>
    static async Task<List<string>> ReadLetters(TestPlayer player) =>
        [
            .. BackendJson
                .Read<MailboxContents>((await player.Call("getMails"))!.ToJsonString())
                .Mail.Where(letter => letter.Header == "notifications_txt_header_pass_rewards")
                .Select(letter =>
                    string.Join(
                        ", ",
                        letter.Items!.OrderBy(item => item.Key, StringComparer.Ordinal).Select(item => $"{item.Key} {item.Value}")
                    )
                ),
        ];
}

public sealed class PassTestsOnSqlite() : PassTests(BackendTest.Sqlite);

public sealed class PassTestsOnPostgres() : PassTests(BackendTest.Postgres);
