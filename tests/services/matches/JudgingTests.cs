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
        Assert.Equal("The match hasn't ended", await ann.Refusal("finishGameV2", new { }));
        Service.CloseMatch("endless", () =>
        {
            Judge();
            return new MatchResult(null, []);
        });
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
        MatchResult[] JudgeOften() =>
            [.. Enumerable.Range(0, 16).AsParallel().WithDegreeOfParallelism(8).Select(_ => referees.Judge(match, log.Copy("room")))];
        var first = JudgeOften();
        Assert.Equal(1, played);
        Assert.All(first, result => Assert.Same(first[0], result));
        Grow();
        Assert.NotSame(first[0], JudgeOften()[0]);
    }

    [Fact]
    public async Task Few_wait_while_a_match_that_goes_on_is_judged()
    {
        using var judged = new ManualResetEventSlim();
        // Nobody ever began it: that's said before anybody gets an answer.
        var referees = new Referees(_ => judged.Wait());
        NotedMatch[] matches = [.. Enumerable.Range(0, 10).Select(i => new NotedMatch($"{i}", "room", [], 0))];
        Task<MatchResult?>[] answers =
        [
            .. Enumerable
                .Range(0, 19)
                .Select(i =>
                    Task.Factory.StartNew(
                        () => referees.Follow(matches[i % 10], new RoomLog().Copy($"{i % 10}")),
                        TaskCreationOptions.LongRunning
                    )
                ),
        ];
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        while (answers.Count(answer => answer.IsCompleted) < 15)
            await Task.Delay(1, patience.Token);
        judged.Set();
        Assert.InRange((await Task.WhenAll(answers)).Count(answer => answer != null), 2, 4);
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
        Assert.Equal((0, null), (referees.Look(log), referees.CountDecisions(log)));
        Assert.Null(referees.Judge(new NotedMatch("1", "room", [], 0), log).WinType);
        Assert.InRange(complaints, 1, 4);
    }
}

public sealed class JudgingOnPostgres() : JudgingTests(Postgres);
