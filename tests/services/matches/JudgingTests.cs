/*
 * Checks how matches are judged from their logs, and that slow judging holds up only those who
 * wait for it. The shared test goes through the backend, with Matches.Judging called whenever a
 * match is judged. The tests that stand on SQLite alone mostly work with Referees directly and
 * count its complaints to learn how often a log was read.
 */
using Mercavia.Server;

namespace Mercavia.Services.Tests;

/// <summary>Judging a match takes as long as it takes, for those who asked.</summary>
public abstract class JudgingTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task Nobody_else_waits_while_a_match_is_judged()
    {
        var (ann, bob, cat) = (await SignIn("Ann"), await SignIn("Bob"), await SignIn("Cat"));
        Matches.Noted = new NotedMatch("endless", "room", [ann.Id, bob.Id], 0);
        await ann.Call("startGameV2NoBet", new StartGameInfo("room"));
        int judged = 0;
        // Runs in the middle of judging and lets Cat, who isn't in the match, call the backend
        // from another thread. If judging kept the backend to itself, her call couldn't end and
        // the wait would run out.
        void Judge()
        {
            judged++;
            var other = Task.Run(() => cat.Call("cancelReadyToStartV2"), TestContext.Current.CancellationToken);
            Assert.True(other.Wait(TimeSpan.FromSeconds(30), TestContext.Current.CancellationToken), "He waits with them");
        }
        Matches.Judging = Judge;
        string[] asks = ["getTasks", "getRewards", "getAchievements", "getCurrentBattlePassEvent"];
        foreach (string function in asks)
            await ann.Call(function);
        // A refused finish has to judge the match as well, to know that it hasn't ended.
        Assert.Equal("The match hasn't ended", await ann.Refusal("finishGameV2", new { }));
        Service.CloseMatch("endless", () =>
        {
            Judge();
            return new MatchResult(null, []);
        });
        // Four asks, the refused finish and the closing make 4 + 2 = 6. Once the match is closed,
        // getTasks judges no more.
        Assert.Equal(asks.Length + 2, judged);
        await ann.Call("getTasks");
        Assert.Equal(asks.Length + 2, judged);
    }
}

public sealed class JudgingOnSqlite() : JudgingTests(Sqlite)
{
    [Fact]
    public void A_log_is_played_once_however_many_ask_and_again_when_it_has_grown()
    {
        var log = new RoomLog();
        void Grow() => log.Add(new Letter(new RoomEntered("room", 0, 1, 4, [], new Dictionary<string, object?>(), false)));
        Grow();
        var match = new NotedMatch("1", "room", [], 0);
        int played = 0;
        // Nobody ever began this one, and the referee complains each time.
        var referees = new Referees(_ => Interlocked.Increment(ref played));
        // Sixteen asks on up to eight threads, each with its own copy of the log. One complaint in
        // all shows that they share one reading.
        MatchResult[] JudgeOften() =>
            [.. Enumerable.Range(0, 16).AsParallel().WithDegreeOfParallelism(8).Select(_ => referees.Judge(match, log.Copy("room")))];
        var first = JudgeOften();
        Assert.Equal(1, played);
        Assert.All(first, result => Assert.Same(first[0], result));
        Grow();
        // The log has one more letter, so the kept result no longer fits it.
        Assert.NotSame(first[0], JudgeOften()[0]);
    }

    [Fact]
    public async Task Who_asks_about_the_same_match_takes_one_turn_with_all_others_and_nobody_takes_two()
    {
        using var judged = new ManualResetEventSlim();
        int reading = 0;
        // Nobody ever began these: that's said before anybody gets an answer.
        var referees = new Referees(_ =>
        {
            Interlocked.Increment(ref reading);
            judged.Wait();
        });
        NotedMatch[] matches = [.. Enumerable.Range(0, 6).Select(i => new NotedMatch($"{i}", "room", [], 0))];
        // Each ask may block for long, so it gets a thread of its own instead of one from the
        // pool.
        Task<MatchResult?> Ask(int match, string player) =>
            Task.Factory.StartNew(
                () => referees.Follow(matches[match], new RoomLog().Copy($"{match}"), player),
                TaskCreationOptions.LongRunning
            );
        void AwaitReaders(int count) => Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref reading) == count, 30_000), $"{reading}");

        // Twelve asks by four players about one match take a single reading.
        Task<MatchResult?>[] same = [.. Enumerable.Range(0, 12).Select(i => Ask(0, $"{i % 4}"))];
        AwaitReaders(1);
        var others = new List<Task<MatchResult?>> { Ask(1, "ann") };
        AwaitReaders(2);
        // Ann still waits for match 1, so a second match gets her null at once. It has to come
        // before judged is set, or the test would hang here.
        Assert.Null(await Ask(2, "ann"));
        others.AddRange([Ask(2, "bob"), Ask(3, "cat")]);
        AwaitReaders(4);
        // Dan waits for nothing yet, but four matches are being read, and a fifth is turned down.
        Assert.Null(await Ask(4, "dan"));
        judged.Set();
        Assert.All(await Task.WhenAll(others), Assert.NotNull);
        var answers = await Task.WhenAll(same);
        Assert.All(answers, answer => Assert.Same(answers[0], answer));
        Assert.NotNull(answers[0]);
        Assert.Equal(4, reading);
    }

    /// <summary>A server that hands its rooms to the next one knows of no match for a moment.</summary>
    [Fact]
    public async Task A_free_match_counts_though_nobody_could_say_that_it_began()
    {
        var ann = await SignIn("Ann");
        using var threads = new StoreThreads();
        var payments = new Payments(Service, new Referees(static _ => { }), threads, Log.Add);
        // The match goes straight to the payments: Ann has never started it and Matches.Noted
        // isn't set.
        payments.Add(new NotedMatch("free", "room", [ann.Id], 0), new RoomLog().Copy("room"));
        // The payment must be through before she asks for the result.
        await payments.Finish();
        Assert.Equal("None", (string?)(await ann.Call("finishGameV2", new { }))!["winFeedbackType"]);
    }

    [Fact]
    public void A_log_that_cant_be_read_costs_nobody_else_his_match()
    {
        int complaints = 0;
        var referees = new Referees(_ => complaints++);
        var log = new MatchLog(
            "room",
            [
                [255, 255, 255, 255],
            ]
        );
        // A log that can't be read counts as 0 and null instead of throwing.
        Assert.Equal((0, null), (referees.Look(log), referees.CountDecisions(log)));
        Assert.Null(referees.Judge(new NotedMatch("1", "room", [], 0), log).WinType);
        // Three calls meet the bad log. At least one must complain, but not without end.
        Assert.InRange(complaints, 1, 4);
    }
}

public sealed class JudgingOnPostgres() : JudgingTests(Postgres);
