/*
 * Lets two servers on one store race each other, then judges the outcome by the ledger and the
 * balances. One test lives through fifteen rounds: it notes a match, has both servers begin it,
 * moves the clock, builds a result with End and lets players and servers settle it at the same
 * time. The other begins six matches that share a player with money for one. Both hand their calls
 * to Rush, which doubles and shuffles them. The two classes at the end run the tests on SQLite and
 * on PostgreSQL.
 */
using System.Collections.Concurrent;

namespace Mercavia.Services.Tests;

/// <summary>Days full of matches, after which everybody asks for everything at once, on two servers, and time and again.</summary>
public abstract class RushTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task Whoever_asks_first_or_twice_is_paid_once()
    {
        var random = new Random(3);
        string[] leagues = [.. LeagueDefinition.All.Keys];
        // A set, so that a league tracked twice on one day by the same player is expected to pay
        // once.
        var quests = new HashSet<(string Player, int Day, string League)>();
        var calendar = new GameCalendar();
        TestPlayer[] players = [];
        for (int round = 0; round < 15; round++)
        {
            // A round moves the clock by at most 359 + 59 minutes, so several can fall on one day,
            // and the fifteen together take 104.5 hours at most.
            Clock.Now += TimeSpan.FromMinutes(random.Next(6 * 60));
            players = await Task.WhenAll(
                Enumerable.Range(0, 5).Select(i => TestPlayer.SignIn(new InProcessConnection(i % 2 == 0 ? Service : Second), $"{i}"))
            );
            random.Shuffle(players);
            // 0 is a league match of two with a bet, 1 a plain match of four with a bet, 2 a
            // tournament of four without one.
            var kind = random.Next(3);
            string league = leagues[random.Next(2)];
            var match = new NotedMatch(
                $"{round}",
                "room",
                [.. players.Take(kind == 0 ? 2 : 4).Select(player => player.Id)],
                kind == 2 ? 0 : LeagueDefinition.All[league].Bet,
                IsTournament: kind == 2,
                IsLeague: kind == 0
            );
            (Matches.Noted, Matches.Result) = (match, null);
            await Rush(
                random,
                [.. players.Select((_, i) => (Func<Task>)(() => Task.Run(() => (i % 2 == 0 ? Service : Second).Begin(match))))]
            );
            // A quest is expected when neither call is refused, and then for both who play. The
            // day is taken here, before the clock moves on, as the match may end after midnight.
            if (
                kind == 0
                && await players[0].Refusal("startGameV2", new StartGameInfo("room")) == null
                && await players[0].Refusal("trackLeagueGame", league) == null
            )
                quests.UnionWith(match.Players.Select(id => (id, calendar.Find(Period.Day, Clock.Now.UtcDateTime), league)));
            Clock.Now += TimeSpan.FromMinutes(random.Next(60));
            players = await Task.WhenAll(players.Select(player => player.Renew()));
            var result = End(match, random);
            Matches.Result = result;
            // Seven calls for each of five players and three for the servers make 38, which Rush
            // doubles to 76. Refusals are ignored, since a call may come second or from somebody
            // who didn't play.
            await Rush(
                random,
                [
                    .. players.SelectMany(player =>
                        leagues
                            .Take(2)
                            .Select(each => ("giveRewardForQuest", (object?)new LeagueQuestGiveRewardRequest(each)))
                            .Concat([
                                ("finishGameV2", new { }),
                                ("getAchievements", null),
                                ("claimTutorialPrize", null),
                                ("getTournamentBet", null),
                                ("UpdateChipsStatistic", null),
                            ])
                            .Select(call => (Func<Task>)(() => player.Refusal(call.Item1, call.Item2)))
                    ),
                    () => Task.FromResult(Service.CloseMatch(match.Id, () => result)),
                    () => Task.FromResult(Second.CloseMatch(match.Id, () => result)),
                    () => Task.Run(Service.RunDueWork),
                ]
            );
        }

        var ledger = (await players[0].Call("test.ledger"))!.AsArray().Select(row => BackendJson.Read<Entry>(row!.ToJsonString())).ToList();
        // What bets take from the purses, matches give back: two bets of -500 and one payment of
        // +1000 make 0.
        Assert.Equal(0, ledger.Where(row => row is { Currency: "ch", Reason: "bet" or "match" }).Sum(row => row.Sum));
        Assert.All(players, player => Assert.Equal(1, Count(player, "lesson")));
        Assert.Equal(
            players.Select(player => quests.Count(quest => quest.Player == player.Id)),
            players.Select(player => Count(player, "quest"))
        );
        // Without a single quest the comparison above would prove nothing.
        Assert.NotEmpty(quests);
        Assert.Empty(Service.FindWrongBalances());

        // A payment may have a row for each currency, so the largest count is taken, not the sum:
        // rows of 3 and 3 make 3, and none makes 0.
        int Count(TestPlayer player, string reason) =>
            ledger.Where(row => row.Player == player.Id && row.Reason == reason).Select(row => row.Count).DefaultIfEmpty().Max();
    }

    /// <summary>
    /// Ann starts with 5000 chips and each match costs 3000, so one leaves her 2000 and a second
    /// would need 6000. Odd and even matches differ in server and region, so a check within one
    /// server wouldn't be enough.
    /// </summary>
    [Fact]
    public async Task Matches_that_begin_at_the_same_moment_take_no_more_than_a_purse_holds()
    {
        var random = new Random(3);
        var ann = await SignIn("Ann");
        // She plays by several devices, in two regions, and has enough for one match.
        var matches = await Task.WhenAll(
            Enumerable
                .Range(0, 6)
                .Select(async i => new NotedMatch($"{i}", $"room {i}", [ann.Id, (await SignIn($"{i}")).Id], 3000)
                {
                    Region = i % 2 == 0 ? "eu" : "us",
                })
        );
        var begun = new ConcurrentDictionary<string, bool>();
        await Rush(
            random,
            [
                .. matches.Select(
                    (match, i) =>
                        (Func<Task>)(
                            () =>
                            {
                                // An empty answer means that the match has begun. Both calls for a
                                // match may get one, hence a set of ids and not a count.
                                if ((i % 2 == 0 ? Service : Second).Begin(match)!.Count == 0)
                                    begun[match.Id] = true;
                                return Task.CompletedTask;
                            }
                        )
                ),
            ]
        );
        Assert.Single(begun);
        Assert.Equal(2000, await ann.Balance("ch"));
        Assert.Empty(Service.FindWrongBalances());
    }

    /// <summary>All of them at the same time, each twice.</summary>
    static async Task Rush(Random random, Func<Task>[] calls)
    {
        Func<Task>[] all = [.. calls, .. calls];
        random.Shuffle(all);
        // At most eight run at once. An exception in any of them comes out of this await and fails
        // the test.
        await Parallel.ForEachAsync(all, new ParallelOptions { MaxDegreeOfParallelism = 8 }, async (call, _) => await call());
    }

    /// <summary>Everybody has done all that any quest asks for.</summary>
    static MatchResult End(NotedMatch match, Random random)
    {
        var deeds = Content.Get<Dictionary<string, long>>("LeagueQuests");
        // About one match in five is broken off: its result is null, yet one player is still
        // marked as winner.
        var (winner, isBrokenOff) = (random.Next(match.Players.Count), random.Next(5) == 0);
        return new(
            isBrokenOff ? null : "Line",
            [
                .. match.Players.Select(
                    (player, i) =>
                        new MatchPlayer(
                            player,
                            $"{i}",
                            i == winner,
                            false,
                            !isBrokenOff && i != winner && random.Next(5) == 0,
                            100,
                            0,
                            Deeds: deeds
                        )
                ),
            ]
        );
    }

    public sealed record Entry(string Player, string Reason, string Currency, long Sum, int Count);
}

public sealed class RushOnSqlite() : RushTests(Sqlite);

public sealed class RushOnPostgres() : RushTests(Postgres);
