/*
 * Tests what a backend does with the chips, gold, statistics, tasks, achievements and letters of
 * its players around a match. The class hands itself to the backend as its IMatches, so the fields
 * _match and _result are what the backend learns about a running or ended match. A test usually
 * goes through Gather, which signs players in and notes a match, then Begin, which has the stakes
 * taken, then End, which builds a result. That result reaches the backend either through _result,
 * when a player's call makes it ask, or directly through CloseMatch. Balances are read back
 * through the players' own calls, while time moves only by _clock and periodic work runs only by
 * RunDueWork.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

/// <summary>Matches for chips, as the backend sees them. The test says who plays and who wins.</summary>
public sealed class MatchTests : IMatches, IDisposable
{
    const string Room = "6f1a2b3c-9d8e-4821-0937-a1b2c3d4e5f6";

    /// <summary>
    /// This id differs from Room, yet calls that send it still reach the noted match, so a player's
    /// match is found by who he is and not by what he sends.
    /// </summary>
    static readonly StartGameInfo Start = new("14482093");

    /// <summary>
    /// The test framework makes a new instance for each test case, so each has its own folder and
    /// database. Within a case the folder stays the same, which lets a reopened backend find what
    /// the former one stored.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;
    readonly TestClock _clock = new();
    readonly List<string> _log = [];
    /// <summary>
    /// Not readonly, because some tests dispose it and open another one on the same database, as
    /// when a server is restarted.
    /// </summary>
    BackendService _backend;
    /// <summary>
    /// The one match that Find and Judge know. Gather replaces it, and a test that wants another
    /// stake, region or partner rule must put a changed copy here before it calls Begin.
    /// </summary>
    NotedMatch? _match;
    /// <summary>
    /// Null means that the match still goes on. Gather doesn't reset it, so a test that plays
    /// several matches and needs a running one has to set it to null itself.
    /// </summary>
    MatchResult? _result;

    /// <summary>
    /// Open passes this instance on and reads the folder, clock and log. Field initialisers run
    /// before the constructor's body, so these exist by then.
    /// </summary>
    public MatchTests() => _backend = Open();

    /// <summary>
    /// Without a match the comparison is between null and true, which is false, so the answer is
    /// null and not an exception.
    /// </summary>
    NotedMatch? IMatches.Find(string playerId) => _match?.Players.Contains(playerId) == true ? _match : null;

    /// <summary>
    /// The asking player makes no difference: whoever asks about the noted match gets the same
    /// result, and another id gets null.
    /// </summary>
    MatchResult? IMatches.Judge(string id, string playerId) => id == _match?.Id ? _result : null;

    [Fact]
    public async Task Stakes_are_taken_once_and_paid_once_to_who_has_won()
    {
        // New accounts hold 5000 chips, which the sums in these tests rest on: 5000 - 300 = 4700
        // once the stake is taken.
        var players = await Gather(300, 4);
        foreach (var player in players[..2])
        {
            // The second round begins the same match again. Begin must find nobody unable to play
            // and must not take a second 300.
            Begin();
            await player.Call("startGameV2", Start);
        }
        await AssertChips(players, 4700, 4700, 4700, 4700);
        // The last player names himself the winner while _result is still null. His claim must
        // neither end the match nor choose who wins.
        Assert.Equal("The match hasn't ended", await players[3].Refusal("finishGameV2", new { winnerPlayerId = "4", roomId = "14482093" }));

        _result = End("Line", players, winners: 1);
        foreach (var player in players)
        {
            var reply = await player.Call("finishGameV2", new { roomId = "14482093" });
            Assert.Equal("Line", (string?)reply!["winFeedbackType"]);
            // Rewards are net of the stake: the pot is 4 * 300 = 1200, and 1200 - 300 = 900. The
            // balance grows by the whole pot, from 4700 to 5900.
            Assert.Equal([900, -300, -300, -300], reply["players"]!.AsArray().Select(line => (int)line!["reward"]!));
            // What is said later changes nothing.
            _result = End("Line", players, winners: 4);
        }
        await AssertChips(players, 5900, 4700, 4700, 4700);

        // The second player reads the first one's profile, so these are the numbers that others
        // get to see.
        var profile = (await players[1].Call("getPlayerPublicProfile", players[0].Id))!["ProfileAchievements"]!;
        Assert.Equal((1, 1, 5900), ((int)profile["GameCount"]!, (int)profile["LineMonopolyWinCount"]!, (int)profile["ChipsAmount"]!));
        var best = await players[1].Client.Ask(new GetLeaderboard("winCount"));
        Assert.Equal(players[0].Id, best.Entries.Single().Player.PlayerId);
    }

    /// <param name="helped">How many have a letter as soon as the last one is out.</param>
    /// <param name="hasLeft">He has gone, and a bot plays on for him.</param>
    [Theory, InlineData(false, false, 1), InlineData(false, true, 1), InlineData(true, false, 0)]
    public async Task Who_has_staked_all_gets_help_as_soon_as_he_plays_no_more(bool hasPartners, bool hasLeft, int helped)
    {
        // The stake is everything a new player has, so all four stand at 0 chips while the match
        // runs.
        var players = await Gather(5000, 4);
        _match = _match! with { HasPartners = hasPartners };
        Begin();
        players = await SignIn(4);
        // Having no chips isn't enough for a letter, as each of them may still win the pot.
        Assert.Equal(0, await CountLetters());
        var end = End("Last", players, winners: 1);
        // A match in progress: GoesOn is set, nobody has won, and the last player is either out or
        // gone. With partners the expected count is 0, since one who is out can still win through
        // his partner.
        _result = new MatchResult(
            null,
            [
                .. end.Players.Select(
                    (player, i) => player with { IsWinner = false, IsOut = i == 3 && !hasLeft, HasLeft = i == 3 && hasLeft }
                ),
            ]
        )
        {
            GoesOn = true,
        };
        Assert.Equal(helped, await CountLetters());
        Assert.Equal("The match hasn't ended", await players[3].Refusal("finishGameV2", new { roomId = "14482093" }));
        // Now the match really ends. The first player takes 20000 chips, and the three who are
        // left with nothing have one letter each, the earlier one included.
        _backend.CloseMatch(_match!.Id, () => end);
        Assert.Equal(3, await CountLetters());

        // Adds up the letters of all four, so a second letter to the same player would show as
        // well.
        async Task<int> CountLetters()
        {
            int count = 0;
            foreach (var player in players)
                count += (int)(await player.Call("getMails"))!["mailFullness"]!;
            return count;
        }
    }

    /// <summary>The others may sit over the result for as long as they like.</summary>
    [Fact]
    public async Task A_match_in_which_nobody_can_win_chips_keeps_nobody_from_help()
    {
        var players = await Gather(0, 2);
        Begin();
        // The stake is 0, so his chips have to be taken in another way to leave him in need of
        // help.
        await players[1].Client.Ask(new SubtractCurrency("ch", 5000));
        _result = End("Line", players, winners: 1);
        // Nobody has asked for the result and CloseMatch was never called. His own question about
        // letters must be enough.
        Assert.Equal(1, (int)(await players[1].Call("getMails"))!["mailFullness"]!);
    }

    [Fact]
    public async Task Boosters_that_a_match_saw_are_paid_for_in_the_end()
    {
        var players = await Gather(300, 2);
        Begin();
        // Both used two; one of them has a client that forgets to pay.
        await players[0].Call("purchaseGadget", "booster_double");
        _backend.CloseMatch(_match!.Id, () =>
            new MatchResult(
                "Last",
                [
                    .. End("Last", players, winners: 1)
                        .Players.Select(player => player with { Boosters = new Dictionary<string, int> { ["booster_double"] = 2 } }),
                ]
            )
        );
        // A payment may arrive late.
        await players[0].Call("purchaseGadget", "booster_double");
        // The first has paid 2 * 3 himself, 10 - 6 = 4. The second still has 10, because what he
        // owes isn't collected at once but waits for late payments.
        Assert.Equal((4, 10), (await players[0].Balance("gg"), await players[1].Balance("gg")));
        // After the wait the due work takes 6 gold from the second player. The first stays at 4,
        // so payments made during the match and after it both count against what he used.
        _clock.Now += TimeSpan.FromMinutes(11);
        _backend.RunDueWork();
        Assert.Equal((4, 4), (await players[0].Balance("gg"), await players[1].Balance("gg")));
    }

    /// <param name="isEarlier">Else a later one, and he has left that in which he paid.</param>
    [Theory, InlineData(true), InlineData(false)]
    public async Task What_is_paid_in_a_match_isnt_given_back_when_another_one_ends(bool isEarlier)
    {
        var players = await Gather(300, 2);
        Begin();
        // Keeps both matches, because the next Gather overwrites _match and CloseMatch needs the
        // id of each.
        var matches = new List<NotedMatch> { _match! };
        // All his gold.
        async Task Pay()
        {
            // Three boosters cost 9 of his 10 gold, so he can't pay for them a second time. If the
            // payment were credited to the wrong match, he couldn't make up for it later.
            for (int i = 0; i < 3; i++)
                await players[0].Call("purchaseGadget", "booster_double");
        }
        if (!isEarlier)
            await Pay();
        // The names are the same, so these are the same accounts in a second match while the first
        // is still open. Each player has now staked 600.
        players = await Gather(300, 2);
        Begin();
        matches.Add(_match!);
        if (isEarlier)
            await Pay();
        // Ends the match in which he didn't pay: the first one if isEarlier, else the second. A
        // booster in his inventory afterwards would mean that his payment had been given back.
        _backend.CloseMatch(matches[isEarlier ? 0 : 1].Id, () => End("Last", players, winners: 1));
        Assert.DoesNotContain((await players[0].Client.Ask(new GetInventory())).Items, item => item.ItemId == "booster_double");
        var end = End("Last", players, winners: 1);
        var used = end.Players[0] with { Boosters = new Dictionary<string, int> { ["booster_double"] = 3 } };
        _backend.CloseMatch(matches[isEarlier ? 1 : 0].Id, () => end with { Players = [used, .. end.Players.Skip(1)] });
        // Both are at 4400 after two stakes. The first player wins two pots of 600 and gets to
        // 5600, which shows that the three boosters he used count as paid.
        await AssertChips(players, 5600, 4400);
    }

    [Fact]
    public async Task Who_cant_pay_his_boosters_wins_nothing_with_them()
    {
        // Gives the first player, who is among the winners in these tests, a number of used
        // boosters that the referee saw. The others stay as they are.
        static MatchResult Cheat(MatchResult end, int boosters) =>
            end with
            {
                Players =
                [
                    end.Players[0] with
                    {
                        Boosters = new Dictionary<string, int> { ["booster_double"] = boosters },
                    },
                    .. end.Players.Skip(1),
                ],
            };
        // He has gold for three, and pays none of them.
        foreach (var (used, chips) in new[] { (15, 5000), (0, 5000) })
        {
            var players = await Gather(300, 2);
            Begin();
            // With 15 boosters he would owe 45 gold and has at most 10. The pot of 600 that he
            // would have won is then shared between him and the loser, 300 each, which puts both
            // back at 5000.
            _backend.CloseMatch(_match!.Id, () => Cheat(End("Last", players, winners: 1), used));
            await AssertChips(players, chips, 5000);
        }
        // Nor does a partner lose by it.
        var four = await Gather(300, 4);
        Begin();
        _backend.CloseMatch(_match!.Id, () => Cheat(End("Line", four, winners: 2), 15));
        // The pot is 1200 and each of the two winners is due 600. The partner gets his, 4700 + 600
        // = 5300, while the 600 of the first go in equal parts to the three others, 4700 + 200 =
        // 4900.
        await AssertChips(four, 4900, 5300, 4900, 4900);
        // Nor does anybody who has lost win by what can't be shared.
        four = await Gather(1, 4);
        Begin();
        _backend.CloseMatch(_match!.Id, () => Cheat(End("Line", four, winners: 2), 15));
        // With a stake of 1 the partner gets 2 of the 4 chips, 5299 + 2 = 5301. The other 2 can't
        // be split among three, so the first and the third get one each and the last none. Nobody
        // but the partner ends above what he had before this match.
        await AssertChips(four, 4900, 5301, 4900, 4899);
    }

    [Fact]
    public async Task A_result_that_cant_be_counted_keeps_nobody_from_his_stake_or_from_the_next_match()
    {
        var players = await Gather(300, 2);
        Begin();
        // A list of players with a null in it stands for a result from which no shares can be
        // worked out.
        var unreadable = End("Last", players, winners: 1) with { Players = [null!] };
        _result = unreadable;
        // The same players at another table. An open match doesn't by itself stop a second one, as
        // other tests here begin two; it's the uncountable result that does.
        var next = _match! with { Id = "next", Stake = 100 };
        // Nobody waits at a table where no match can begin.
        Assert.Equal(next.Players, _backend.Begin(next));
        // Closing must succeed in spite of the result and give the stakes back, after which the
        // same next match can begin.
        Assert.True(_backend.CloseMatch(_match!.Id, () => unreadable));
        await AssertChips(players, 5000, 5000);
        Assert.Empty(_backend.Begin(next)!);
    }

    [Fact]
    public async Task Who_deletes_his_account_keeps_nobody_from_his_money()
    {
        var players = await Gather(300, 3);
        Begin();
        // This call has to come first, because the check value for the deletion is worked out from
        // the player's id, his session key and the stamp returned here.
        var stamp = (string)(await players[0].Call("PrepareToDeleteAccount"))!;
        await players[0]
            .Call(
                "DeleteAccount",
                CheckValues.OfDeletion(players[0].Id, players[0].SessionKey, stamp).ToString(CultureInfo.InvariantCulture)
            );
        // The deleted player is one of the two winners. The pot of 900 is still halved, so the
        // other gets 4700 + 450 = 5150 and not the whole.
        _backend.CloseMatch(_match!.Id, () => End("Last", players, winners: 2));
        await AssertChips(players[1..], 5150, 4700);
    }

    [Fact]
    public async Task Who_misses_the_end_of_his_match_hears_of_it_once()
    {
        var players = await Gather(300, 4);
        Begin();
        // While the match runs he is told only that it goes on.
        Assert.True((bool)(await players[1].Call("tellMissedGame"))!["goesOn"]!);
        // The first one sees the result, the second one is away, the third one has left, and the last one was ruined before.
        await players[0].Call("SetGameStartInfo", new StartGameInfo(Room, GameInfo: new(new())));
        var end = End("Last", players, winners: 1);
        // The first is still in at the end, the second is out, the third is out and has left, and
        // the last is out and has already seen his ruin.
        _result = end with
        {
            Players = [.. end.Players.Select((player, i) => player with { HasLeft = i == 2, IsOut = i > 0, HasSeenRuin = i == 3 })],
        };
        await players[0].Call("finishGameV2", new { });
        // Three dollar signs make single and double braces plain text, so only the triple ones put
        // in the room's id.
        await players[0].Call("saveGameFinishData", $$$"""{"roomId":"{{{Room}}}","data":{"Winners":[]}}""");
        _clock.Now += TimeSpan.FromDays(5);
        _backend.RunDueWork();
        players = await SignIn(4);
        // One row for each round of asking, one column for each player, and null where there is
        // nothing to tell. Only the second player hears of his 300 lost chips, and asking again
        // gives him nothing.
        int?[][] heard =
        [
            [null, -300, null, null],
            [null, null, null, null],
        ];
        foreach (var sums in heard)
        foreach (var (player, won) in players.Zip(sums))
            Assert.Equal(won, (int?)(await player.Call("tellMissedGame"))!["game"]?["won"]);
    }

    [Fact]
    public async Task A_profile_shows_the_last_matches_as_they_ended_even_when_all_else_of_them_is_gone()
    {
        var players = await Gather(300, 3);
        Begin();
        // What he has said first may be heard last.
        foreach (var player in players[1..])
            await player.Call("setRecentGameStatusLeaved", Room);
        foreach (var player in players)
            await player.Call("SetGameStartInfo", new StartGameInfo(Room, GameInfo: new(new())));
        // The third was out before he went.
        var end = End("Last", players, winners: 1);
        // Being out counts for more than having left, so the third player must show as "lose"
        // although he said the same as the second.
        _result = end with { Players = [.. end.Players.Select((player, i) => player with { IsOut = i == 2 })] };
        await players[0].Call("finishGameV2", new { });
        // He had lost his line, and comes back after the end.
        await players[0].Call("SetGameStartInfo", new StartGameInfo(Room));
        await players[0].Call("saveGameFinishData", $$$"""{"roomId":"{{{Room}}}","data":{"Winners":[]}}""");
        _clock.Now += TimeSpan.FromDays(2);
        _backend.RunDueWork();
        players = await SignIn(3);
        // Two days after the end a player who hasn't asked yet can still get the result.
        Assert.Equal("Last", (string?)(await players[1].Call("finishGameV2", new { }))!["winFeedbackType"]);
        _clock.Now += TimeSpan.FromDays(2);
        _backend.RunDueWork();
        players = await SignIn(3);
        // After four days the backend refuses, even though _match and _result would still answer
        // for this match. The profile below has to come from what was stored separately.
        Assert.Equal("There is no such match", await players[1].Refusal("finishGameV2", new { }));
        foreach (var (player, status) in players.Zip(["win", "leaved", "lose"]))
        {
            var game = (await players[0].Call("GetRecentGamesInfo", player.Id))![Room]!;
            Assert.Equal(status, (string?)game["gameStatus"]);
            // The amount must equal the stake of the noted match, also for the player whose last
            // reported start had no game info.
            Assert.Equal(300, (int)game["gameStartInfo"]!["bet"]!["Amount"]!);
            // Only the first player saved finish data, so only his entry may have it.
            Assert.Equal(player == players[0], game["gameFinishData"] != null);
        }
    }

    [Fact]
    public async Task A_profile_lists_the_matches_among_friends_that_it_counts()
    {
        var players = await Gather(0, 3);
        Begin();
        var end = End("Last", players, winners: 1);
        _backend.CloseMatch(_match!.Id, () =>
            end with
            {
                Players = [.. end.Players.Select((player, i) => player with { HasLeft = i == 2 })],
            }
        );
        foreach (var (player, status) in players.Zip(["win", "lose", "leaved"]))
        {
            Assert.Equal(1, (int)(await player.Call("getPlayerPublicProfile", player.Id))!["ProfileAchievements"]!["GameCount"]!);
            // None of them has reported a start or an end, so the single entry comes from closing
            // the match alone. Without a stake there is no sum to show, and "won" stays null.
            var game = (await player.Call("GetRecentGamesInfo", player.Id))!.AsObject().Single().Value!;
            Assert.Equal((status, null), ((string?)game["gameStatus"], game["won"]));
        }
    }

    [Fact]
    public async Task Ratings_count_every_match_for_chips_once_and_the_best_of_the_day()
    {
        // Reads the ratings after the client has claimed an absurd daily score three times. The
        // claim must not appear, and repeating it must not count more matches.
        async Task<(int Games, int Best)> Rate(TestPlayer player)
        {
            // He may ask as often as he likes.
            for (int i = 0; i < 3; i++)
                await player.Call("UpdateDailyStatistic", new DailyResult(9_999_999));
            var all = (await player.Client.Ask(new GetStatistics())).ToDictionary(each => each.Name, each => each.Value);
            return (all.GetValueOrDefault("MonthlyGamesPlayed"), all.GetValueOrDefault("Daily"));
        }
        // One match went on and on, and money grew.
        foreach (var (score, rounds, expected) in new[] { (700, 30, (1, 700)), (900, 30, (2, 900)), (1700, 160, (3, 900)) })
        {
            var players = await Gather(300, 2);
            // Gather has no effect on _result, so without this line the new match would be judged
            // by the result of the round before.
            _result = null;
            Begin();
            // The match is counted as soon as it has begun, before there is any result.
            Assert.Equal(expected.Item1, (await Rate(players[0])).Games);
            var end = End("Last", players, winners: 1);
            _result = end with { Players = [.. end.Players.Select(player => player with { Score = score })], Turns = rounds };
            Assert.Equal(expected, await Rate(players[0]));
        }
        var friends = await Gather(300, 2);
        // A match without a stake leaves both numbers as they were, though _result still holds the
        // score of 1700.
        _match = _match! with { Stake = 0 };
        Begin();
        Assert.Equal((3, 900), await Rate(friends[0]));
    }

    [Theory]
    [InlineData(300, 4, false, new[] { 30, 20, 12, 8 })]
    [InlineData(300, 4, true, new[] { 30, 30, 12, 12 })]
    [InlineData(300, 2, false, new[] { 20, 8 })]
    [InlineData(0, 3, false, new[] { 15, 10, 6 })]
    public async Task Places_bring_cups_but_not_to_who_leaves(int stake, int count, bool isTeam, int[] expected)
    {
        // The statistic doesn't exist before the first cup, so its absence counts as 0.
        static async Task<int> Count(TestPlayer player) =>
            (await player.Client.Ask(new GetStatistics())).Find(each => each.Name == "BattlePassPoints")?.Value ?? 0;

        TestPlayer[] players = [];
        // Of matches among friends five a day count, of others ten an hour. Those count for nothing where the others ran away.
        for (int match = -2; match < 12; match++)
        {
            players = await Gather(300, count);
            _match = _match! with { Stake = stake };
            Begin();
            var end = End("Last", players, winners: 1) with { Settings = new(ModeTwoWithTwo: isTeam) };
            // Matches -2 and -1 are deserted and bring nothing. They don't use up the limit
            // either, or the first player would get fewer than ten times his cups.
            if (match < 0)
                end = end with { IsDeserted = true };
            else if (match < 2)
                end = end with { Players = [.. end.Players.SkipLast(1), end.Players[^1] with { HasLeft = true }] };
            _backend.CloseMatch(_match.Id, () => end);
        }
        var cups = await Task.WhenAll(players.Select(Count));
        // At a stake, two of the last player's ten counted matches are those he left, so with 8
        // cups a match he gets 80 - 16 = 64. Among friends those he left take none of his five, as
        // enough later ones follow: 5 * 6 = 30.
        Assert.Equal(expected.Select((each, i) => each * (stake > 0 ? 10 : 5) - (i == count - 1 && stake > 0 ? 2 * each : 0)), cups);
    }

    [Fact]
    public async Task Who_wins_because_the_others_left_at_once_gets_their_stakes_and_nothing_else()
    {
        var players = await Gather(100, 4);
        _match = _match! with { Stake = 100 };
        Begin();
        // Every player is credited with deeds for the tasks and a feat for the achievements. Zeros
        // further down therefore mean that these were ignored, not that there was nothing to
        // count.
        var deeds = Content.Get<Dictionary<string, long>>("LeagueQuests");
        var feats = new Dictionary<AchievementGroup, long> { [AchievementGroup.Practice] = 1 };
        var end = End("Last", players, winners: 1);
        _result = end with
        {
            IsDeserted = true,
            // The second stayed, too, and lost to a bot in the place of the first.
            Players = [.. end.Players.Select((player, i) => player with { Deeds = deeds, Feats = feats, HasPlayed = i < 2 })],
        };
        var line = (await players[0].Call("finishGameV2", new { }))!["players"]![0]!;
        // The reward is again net: a pot of 400 less his own stake of 100.
        Assert.Equal((true, 300), ((bool)line["win"]!, (int)line["reward"]!));
        await AssertChips(players, 5300, 4900, 4900, 4900);
        // The games counted and the last result. A null turns into an empty text, hence the space
        // after the 0. Those who stayed have no game on record, while those who left have a
        // defeat.
        string[] games = ["0 ", "0 ", "1 defeat", "1 defeat"];
        foreach (var (player, expected) in players.Zip(games))
        {
            var profile = (await player.Call("getPlayerPublicProfile", player.Id))!["ProfileAchievements"]!;
            Assert.Equal(expected, $"{profile["GameCount"]} {profile["LastGameResult"]}");
            // The match counts as played for all four, but only the two who stayed have a daily
            // score, and no win is listed for anybody.
            Assert.Equal(
                player == players[0] || player == players[1] ? ["Daily", "MonthlyGamesPlayed"] : ["MonthlyGamesPlayed"],
                (await player.Client.Ask(new GetStatistics())).Where(each => each.Value > 0).Select(each => each.Name)
            );
            Assert.All((await player.Call("getTasks"))!["tasks"]!.AsObject(), task => Assert.Equal(0, (int)task.Value!["Has"]!));
            Assert.All((await player.Call("getAchievements"))!["all"]!.AsArray(), each => Assert.Equal(0, (int)each!["has"]!));
        }
    }

    /// <summary>Whoever reads of a victory reads what was counted, at the table as well as afterwards.</summary>
    /// <param name="hasPlayed">Else a bot has won for him.</param>
    [Theory, InlineData(true, false, 1), InlineData(true, true, 0), InlineData(false, false, 0)]
    public async Task Who_has_won_hears_whether_it_counts(bool hasPlayed, bool isDeserted, int wins)
    {
        var players = await Gather(300, 2);
        Begin();
        var end = End("Last", players, winners: 1);
        // Only one case counts as a victory: he has played himself and the others didn't desert.
        // In the two other cases the chips may move, but the number of wins stays at 0.
        _result = end with { IsDeserted = isDeserted, Players = [end.Players[0] with { HasPlayed = hasPlayed }, end.Players[1]] };
        var lines = (await players[0].Call("finishGameV2", new { }))!["players"]!;
        var missed = (await players[0].Call("tellMissedGame"))!["game"]!;
        // The winner's line at the table and what he is told afterwards must agree. The loser's
        // line is never marked, as he has no victory that could fail to count.
        Assert.Equal([wins == 0, false, wins == 0], new[] { lines[0]!, lines[1]!, missed }.Select(told => (bool)told["isUncounted"]!));
        var statistics = await players[0].Client.Ask(new GetStatistics());
        Assert.Equal(wins, statistics.Find(each => each.Name == "winCount")?.Value ?? 0);
    }

    /// <summary>Some pay, and wait elsewhere until the others are tired of it.</summary>
    /// <param name="isPartnerThere">Then he has played for both.</param>
    [Theory, InlineData(false, 5000, 5000), InlineData(true, 5300, 4700)]
    public async Task Who_was_never_there_wins_only_by_his_partner_when_the_others_leave(bool isPartnerThere, int won, int lost)
    {
        var players = await Gather(300, 4);
        Begin();
        var end = End("Last", players, winners: 2);
        // The first two are partners and win because the others left. If the first was there, he
        // has played for both and each gets half of 1200, 4700 + 600 = 5300. If neither was, all
        // four stakes go back.
        MatchPlayer[] seats =
        [
            .. end.Players.Select(
                (player, i) => player with { HasPlayed = i == 0 && isPartnerThere, WasThere = i == 0 && isPartnerThere, HasLeft = i > 1 }
            ),
        ];
        _result = end with { IsDeserted = true, Players = seats };
        await players[0].Call("finishGameV2", new { });
        await AssertChips(players, won, won, lost, lost);
    }

    /// <summary>They had played with each other.</summary>
    [Fact]
    public async Task Who_was_never_there_wins_nothing_when_several_leave_one_after_the_other()
    {
        var players = await Gather(100, 3);
        _match = _match! with { Stake = 100 };
        Begin();
        var end = End("Last", players, winners: 1);
        // The match isn't marked as deserted here, so it must be the absence of the only winner
        // that sends all three stakes back.
        MatchPlayer[] seats = [.. end.Players.Select((player, i) => player with { HasPlayed = i > 0, WasThere = i > 0, HasLeft = i > 0 })];
        _result = end with { Players = seats };
        await players[0].Call("finishGameV2", new { });
        await AssertChips(players, 5000, 5000, 5000);
    }

    /// <summary>The match has no end, as two are still expected.</summary>
    [Fact]
    public async Task Who_leaves_those_who_were_never_there_gets_his_stake_back()
    {
        var players = await Gather(100, 3);
        _match = _match! with { Stake = 100 };
        Begin();
        // No type and no winners stand for a match without an end. The one who left would normally
        // lose his stake, but as nobody else was ever there he gets his 100 back, too.
        var end = End(null, players, winners: 0);
        _result = end with { Players = [.. end.Players.Select((player, i) => player with { WasThere = false, HasLeft = i == 0 })] };
        await players[0].Call("finishGameV2", new { });
        await AssertChips(players, 5000, 5000, 5000);
    }

    [Fact]
    public async Task Prizes_for_cups_of_a_match_that_outlasts_its_month_come_by_letter()
    {
        _backend.RunDueWork();
        // Half an hour before the month ends. The first match is over in January, and the second
        // begins in January but is closed at 00:30 on 1 February.
        _clock.Now = new(2030, 1, 31, 23, 30, 0, TimeSpan.Zero);
        for (int match = 0; match < 2; match++)
        {
            var players = await Gather(300, 4);
            Begin();
            if (match == 1)
            {
                _clock.Now = _clock.Now.AddHours(1);
                // Lets the backend notice the new month while the match is still open, before its
                // cups are known.
                _backend.RunDueWork();
            }
            _backend.CloseMatch(_match!.Id, () => End("Last", players, winners: 1));
            _backend.RunDueWork();
        }
        var letters = (await (await SignIn(1))[0].Call("getMails"))!["mail"]!.AsArray();
        // Exactly one letter is expected from both matches together, with the header for pass
        // rewards.
        Assert.Equal(["notifications_txt_header_pass_rewards"], letters.Select(letter => (string?)letter!["header"]));
    }

    [Fact]
    public async Task Tasks_are_done_by_what_the_referee_saw_on_the_day_when_the_match_began()
    {
        // In percent, and whether more is to come.
        async Task<string> Read(TestPlayer player)
        {
            var set = (await player.Call("getTasks"))!;
            var done = set["tasks"]!.AsObject().Select(task => (int)task.Value!["Has"]! * 100L / (int)task.Value["Needs"]!);
            return string.Join(' ', done) + ((bool)set["awaitsMatch"]! ? " …" : "");
        }
        // The value of four billion is beyond an int, and Read expects 100 percent from it. So
        // progress has to be capped at what the task needs.
        static MatchResult Do(MatchResult end, params string[] tasks) =>
            end with
            {
                Players = [end.Players[0] with { Deeds = tasks.ToDictionary(task => task, _ => 4_000_000_000L) }, .. end.Players.Skip(1)],
            };

        var players = await Gather(300, 2);
        Begin();
        var today = (await players[0].Call("getTasks"))!["tasks"]!.AsObject().Select(task => task.Key).ToArray();
        // A client's own report of progress must be ignored. The dots show that the running match
        // may still bring some.
        await players[1].Call("updateTasksV2", today.ToDictionary(task => task, _ => 1_000_000));
        Assert.Equal("0 0 0 0 0 …", await Read(players[1]));
        _result = Do(End("Last", players, winners: 1), today[0], today[3]);
        // He needn't have seen the end.
        Assert.Equal("100 0 0 100 0", await Read(players[0]));
        Assert.Equal("0 0 0 0 0", await Read(players[1]));

        players = await Gather(300, 2);
        _result = null;
        Begin();
        // One minute past midnight, while the second match still runs.
        _clock.Now = _clock.Now.UtcDateTime.Date.AddDays(1).AddMinutes(1);
        players = await SignIn(2);
        var tomorrow = (await players[0].Call("getTasks"))!["tasks"]!.AsObject().Select(task => task.Key).ToArray();
        // Four of the five tasks are new and one is in both sets. That one would show progress if
        // the match were wrongly counted for the day on which it ends.
        Assert.Equal(4, tomorrow.Except(today).Count());
        // No dots this time: the running match began yesterday and has nothing to bring for
        // today's tasks.
        Assert.Equal("0 0 0 0 0", await Read(players[0]));
        _result = Do(End("Last", players, winners: 1), tomorrow);
        Assert.Equal("0 0 0 0 0", await Read(players[0]));
    }

    [Fact]
    public async Task Who_cant_pay_at_the_last_moment_or_has_gone_costs_nobody_anything()
    {
        var players = await Gather(300, 4);
        await Ask(players[0], 300);
        // After all have said that they play.
        foreach (var player in new[] { players[1], players[3] })
            await player.Client.Ask(new SubtractCurrency("ch", 4701));
        // Begin returns those because of whom the match can't start. It's all or nothing: the two
        // who could pay keep their 5000.
        Assert.Equal([players[1].Id, players[3].Id], _backend.Begin(_match!));
        await AssertChips(players, 5000, 299, 5000, 299);
        Assert.Equal("The player has no stake in the match", await players[0].Refusal("startGameV2", Start));
        // Both can pay now, but one is reported as gone. He is named, and again no stake is taken.
        _match = _match! with { Players = [players[0].Id, players[2].Id], FindGone = () => [players[2].Id] };
        Assert.Equal([players[2].Id], _backend.Begin(_match));
        await AssertChips(players, 5000, 299, 5000, 299);
        _match = _match with { FindGone = static () => [] };
        Begin();
        // He went too late.
        Assert.Empty(_backend.Begin(_match with { FindGone = () => [players[2].Id] })!);
        var begun = _match;
        // Its server hands it to the next one.
        _match = null;
        await players[2].Call("startGameV2", Start);
        Assert.Equal("The player has no stake in the match", await players[1].Refusal("startGameV2", Start));
        _match = begun;
        await AssertChips(players, 4700, 299, 4700, 299);
    }

    /// <summary>Nor does any of it matter when it's never said.</summary>
    [Theory, InlineData(300), InlineData(100), InlineData(null)]
    public async Task What_a_game_says_before_the_match_changes_nothing_about_its_price(int? said)
    {
        var players = await Gather(300, 2);
        // 300 is the real stake, 100 is less than it, and null means that nothing was said. The
        // price comes from the noted match in all three cases.
        if (said is { } amount)
            await Ask(players[0], amount);
        await players[1].Call("cancelReadyToStartV2");
        await AssertChips(players, 5000, 5000);
        Begin();
        // Once the match has begun, taking back the readiness doesn't bring the stake back.
        await players[1].Call("cancelReadyToStartV2");
        await AssertChips(players, 4700, 4700);
    }

    [Fact]
    public async Task Of_a_match_that_was_broken_off_those_who_stayed_get_their_stakes_back()
    {
        var players = await Gather(300, 3);
        Begin();
        var broken = End(null, players, winners: 0);
        broken = broken with { Players = [broken.Players[0] with { HasLeft = true }, .. broken.Players.Skip(1)] };
        // Closing twice must pay only once. The stake of the one who left isn't shared out, as the
        // others end at 5000 and not above.
        for (int i = 0; i < 2; i++)
            _backend.CloseMatch(_match!.Id, () => broken);
        await AssertChips(players, 4700, 5000, 5000);
    }

    [Fact]
    public async Task A_match_that_ended_with_its_server_costs_nobody_anything()
    {
        var players = await Gather(300, 2);
        Begin();
        _backend.Dispose();
        _backend = Open();
        // The function returns the ids of the matches that still run. None does, so the stakes go
        // back, and the second round must neither pay nor log again.
        for (int i = 0; i < 2; i++)
            _backend.TakeRooms(_ => []);
        Assert.EndsWith("as after a crash. Matches that gave their stakes back: 1, chips: 600", Assert.Single(_log));
        players = await SignIn(2);
        await AssertChips(players, 5000, 5000);
        // The players get an answer and not a refusal, so a client that still waits for the result
        // can go on.
        Assert.Equal("None", (string?)(await players[0].Call("finishGameV2", new { }))!["winFeedbackType"]);
    }

    [Fact]
    public async Task Rooms_that_are_kept_too_long_are_given_up()
    {
        var players = await Gather(300, 2);
        Begin();
        Assert.True(_backend.KeepRooms([("eu", "room")]));
        // One minute more than the ten that the log speaks of. After that the rooms are dropped
        // and both stakes return.
        _clock.Now += TimeSpan.FromMinutes(11);
        _backend.TakeRooms(rooms => rooms);
        await AssertChips(players, 5000, 5000);
        Assert.StartsWith("There was no server for 10 minutes.", Assert.Single(_log));
    }

    [Fact]
    public async Task Rooms_are_kept_until_a_server_has_taken_them_up()
    {
        var players = await Gather(300, 2);
        Begin();
        Assert.True(_backend.KeepRooms([("eu", "room")]));
        // It ends on the way.
        Assert.Throws<IOException>(() => _backend.TakeRooms(_ => throw new IOException()));
        _backend.TakeRooms(rooms =>
        {
            Assert.Equal(["room"], rooms);
            // Returning the id says that this match goes on, so its stakes stay taken.
            return [_match!.Id];
        });
        await AssertChips(players, 4700, 4700);
        // This time the match's id isn't among those returned. The match counts as gone and its
        // stakes go back.
        _backend.TakeRooms(rooms => rooms);
        await AssertChips(players, 5000, 5000);
    }

    [Fact]
    public void A_match_that_the_store_has_never_heard_of_needs_no_end()
    {
        _backend.KeepRooms([("eu", "room")]);
        // The id "free" belongs to no match that was begun here. Even many hours later it mustn't
        // lead to an entry in the log.
        _backend.TakeRooms(_ => ["free"]);
        _clock.Now += TimeSpan.FromHours(13);
        _backend.RunDueWork();
        Assert.Empty(_log);
    }

    [Fact]
    public async Task Other_regions_servers_leave_a_match_to_its_own()
    {
        var players = await Gather(5000, 2);
        _match = _match! with { Region = "eu" };
        Begin();
        Assert.True(_backend.KeepRooms([("eu", "room")]));
        _backend.Dispose();
        // The same store, now under a server for other regions. It takes up its rooms without
        // naming the match, which would return the stakes if the match were its own.
        _backend = Open("us", "asia");
        _backend.TakeRooms(rooms => rooms);
        // Tells this server where the region of the match is served, so that it can send the
        // player there.
        _backend.Settings = new ServerSettings { RoomServers = new Dictionary<string, Uri> { ["eu"] = new("https://eu.example.org") } };
        players = await SignIn(2);
        // Only there he hears, too, that he's out, and gets help.
        players[0].Client.Region = "eu";
        foreach (string question in new[] { "finishGameV2", "getMails" })
        {
            // It neither answers nor guesses but names the server to ask. This matters for
            // letters, too, since help depends on how the match stands.
            var refusal = await Assert.ThrowsAsync<ElsewhereException>(() => players[0].Call(question, new { }));
            Assert.Equal("eu.example.org", refusal.Server.Host);
        }
        _backend.Dispose();
        _backend = Open("eu", "ru");
        _backend.TakeRooms(rooms =>
        {
            Assert.Equal(["room"], rooms);
            return [_match.Id];
        });
        // Both stakes of 5000 are still taken: the match went through two restarts, and the server
        // in between left it alone.
        await AssertChips(await SignIn(2), 0, 0);
    }

    [Theory]
    [InlineData(5, null, 4400, 5000)]
    [InlineData(0, null, 5000, 4700)] // the first match was over by then
    [InlineData(5, -1, 5000, 4700)] // he was out, and his partner won
    [InlineData(5, 3, 4400, 5000)] // only the bot in his place was
    public async Task Who_stakes_at_another_table_wins_nothing_more_at_the_first(int minutes, int? outAt, int ann, int bob)
    {
        await Gather(300, 2);
        Begin();
        var first = _match!;
        _clock.Now += TimeSpan.FromMinutes(1);
        // Signs in the third player as well; the first two are the accounts that already sit in
        // the open match.
        var players = await SignIn(3);
        _match = new NotedMatch("another", "elsewhere", [players[0].Id, players[2].Id], 300) { Region = "asia" };
        Begin();
        // The minutes count from the moment when the second match began, since the clock has stood
        // still since then.
        var end = End("Last", players[..2], winners: 1) with { Ended = _clock.Now.UtcDateTime.AddMinutes(minutes) };
        // The time at which she was out matters only if outAt is given. It may lie before the
        // second match began, -1, or after it, 3.
        var loser = end.Players[0] with { IsOut = outAt != null, OutAt = _clock.Now.UtcDateTime.AddMinutes(outAt ?? 0) };
        _backend.CloseMatch(first.Id, () => end with { Players = [loser, end.Players[1]] });
        await AssertChips(players, ann, bob, 4700);
    }

    [Fact]
    public async Task Achievements_grow_with_matches_for_chips_and_are_reached_once()
    {
        // Gives the ids of what is reached, in the order in which the backend lists them, and the
        // progress of "base_27", which needs 300 hotels.
        async Task<(string Reached, long Hotels)> Read(TestPlayer player)
        {
            var all = (await player.Call("getAchievements"))!["all"]!.AsArray();
            string Id(JsonNode? state) => (string)state!["achievement"]!["id"]!;
            return (
                string.Join(' ', all.Where(state => (bool)state!["isReached"]!).Select(Id)),
                (long)all.Single(state => Id(state) == "base_27")!["has"]!
            );
        }
        // Plays one match that the first player wins and lets him ask for its end. The accounts
        // stay the same from call to call, so progress adds up.
        async Task<TestPlayer> Play(int stake, params (AchievementGroup Group, long Value)[] feats)
        {
            var players = await Gather(300, 2);
            _match = _match! with { Stake = stake };
            Begin();
            var end = End("Last", players, winners: 1);
            var did = feats.ToDictionary(feat => feat.Group, feat => feat.Value);
            _result = end with { Players = [end.Players[0] with { Feats = did }, end.Players[1]] };
            await players[0].Call("finishGameV2", new { });
            return players[0];
        }
        await Play(0, (AchievementGroup.HotelsBuilder, 9));
        var ann = await Play(300, (AchievementGroup.HotelsBuilder, 299));
        // The 9 hotels of the match without a stake are missing from the sum. With 299 he is one
        // short, so he can't show the achievement yet.
        Assert.Equal(("base_43", 299), await Read(ann));
        Assert.Equal("He hasn't reached it", await ann.Refusal("showAchievement", "base_27"));
        // What the server sees is for nobody else to say.
        Assert.NotNull(await ann.Refusal("advanceAchievements", new { HotelsBuilder = 1 }));
        Assert.NotNull(await ann.Refusal("advanceAchievements", new { Patron = -5 }));
        // This group, unlike the two before it, may be reported by the client.
        await ann.Call("advanceAchievements", new { GetSet = 1 });
        ann = await Play(300, (AchievementGroup.HotelsBuilder, 1), (AchievementGroup.Practice, 1));
        ann = await Play(300);
        // 299 + 1 = 300 reaches it. The last match brought no feats, so the sum stays the same and
        // no id appears twice.
        Assert.Equal(("base_44 base_43 base_01 base_27", 300), await Read(ann));

        await ann.Call("showAchievement", "base_27");
        // The account that lost these matches, on a new connection. He sees the trophy that the
        // winner chose and has no progress himself.
        var bob = await TestPlayer.SignIn(new InProcessConnection(_backend), "player 1");
        Assert.Equal("base_27", (string?)(await bob.Call("getPlayerPublicProfile", ann.Id))!["Trophy"]!["id"]);
        Assert.Equal(("", 0), await Read(bob));
    }

    /// <summary>
    /// Begins the noted match and fails the test if anybody is named who can't play. Tests that
    /// expect names call the backend directly.
    /// </summary>
    void Begin() => Assert.Empty(_backend.Begin(_match!)!);

    /// <summary>Players in one room, who are about to play.</summary>
    async Task<TestPlayer[]> Gather(int stake, int count)
    {
        // Accounts go by name, so a second call brings back the same players with the chips they
        // have by then. Only the id of the match is new.
        var players = await SignIn(count);
        _match = new NotedMatch($"{Guid.NewGuid()}", Room, [.. players.Select(player => player.Id)], stake);
        return players;
    }

    /// <summary>
    /// Each call opens new connections to the current backend, so it has to be repeated after a
    /// backend was replaced. Seat i is the same account every time.
    /// </summary>
    async Task<TestPlayer[]> SignIn(int count) =>
        await Task.WhenAll(Enumerable.Range(0, count).Select(i => TestPlayer.SignIn(new InProcessConnection(_backend), $"player {i}")));

    /// <summary>
    /// The amount is only what the client claims, and may differ from the stake.
    /// </summary>
    static Task Ask(TestPlayer player, int amount) => player.Call("readyToStartV3", new { bet = new { currency = "ch", amount } });

    static async Task AssertChips(TestPlayer[] players, params int[] expected)
    {
        // The balances are fetched from the backend for each player. One number is needed per
        // player, as the lists must also be equally long.
        var chips = await Task.WhenAll(players.Select(player => player.Balance("ch")));
        Assert.Equal(expected, chips);
    }

    /// <summary>
    /// The first players in the list win, as many as are asked for, and nobody is out or gone.
    /// Tests change single players of this result to get their case; a null type stands for a match
    /// without a proper end.
    /// </summary>
    static MatchResult End(string? type, TestPlayer[] players, int winners) =>
        new(type, [.. players.Select((player, i) => new MatchPlayer(player.Id, $"{i + 1}", i < winners, false, false, 100, 0))], Turns: 30);

    /// <summary>
    /// Without arguments the backend gets null and not an empty list of regions.
    /// </summary>
    BackendService Open(params string[] regions) =>
        new(Path.Combine(_folder, "backend.db"), _clock, _log.Add, this, regions: regions.Length > 0 ? regions : null);

    public void Dispose()
    {
        // The backend goes first, because it works on the database in the folder that is deleted
        // next.
        _backend.Dispose();
        Directory.Delete(_folder, true);
    }
}
