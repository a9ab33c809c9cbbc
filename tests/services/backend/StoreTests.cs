/*
 * Tests what a store must guarantee: a repeated call happens once, a failed one leaves nothing
 * behind, money adds up, due work is done once, and no address or player takes up too much.
 * Service and Second are two servers on the same store, so races can be run between them. The
 * constructor registers the functions named test.*, which give the tests ways to pay, fail, wait
 * or weigh. Time passes for the servers when a test moves Clock. The two classes at the end run
 * everything on SQLite and on PostgreSQL.
 */
using System.Collections.Concurrent;
using System.Net;

namespace Mercavia.Services.Tests;

public abstract class StoreTests : BackendTest
{
    protected StoreTests(string store)
        : base(store) => TestFunctions.Register();

    [Fact]
    public async Task A_call_asked_twice_happens_once_and_answers_alike()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // Built once and sent twice, so both times it carries the same id and is taken for the
        // same call.
        var request = ann.Request("test.send", new { to = bob.Id, chips = 100 });
        var first = await ann.Client.Ask(request);
        await ann.Call("test.send", new { to = bob.Id, chips = 1 });
        Assert.Equal(first.Result, (await ann.Client.Ask(request)).Result);
        // 100 and 1 have changed hands, and not 100 again: 5000 - 101 and 5000 + 101.
        Assert.Equal((4899, 5101), (await ann.Balance("ch"), await bob.Balance("ch")));

        // Nobody else gets that answer by naming its id.
        var copy = new RunFunction(request.Name, bob.Request("test.send", new { to = ann.Id, chips = 5 }).Argument);
        Assert.NotEqual(first.Result, (await bob.Client.Ask(copy)).Result);
    }

    [Theory]
    [InlineData("refuse", null)]
    [InlineData("crash", "Crashed")]
    public async Task A_function_that_ends_badly_leaves_no_trace(string how, string? failure)
    {
        var ann = await SignIn("Ann");
        Assert.Equal(failure, (await ann.Client.Ask(ann.Request("test.fail", how))).Failure?.Error);
        Assert.Equal(5000, await ann.Balance("ch"));
        // A refusal is no failure and leaves nothing in the log, while a crash is logged once.
        // RemoveAll counts these lines and takes them out.
        Assert.Equal(failure == null ? 0 : 1, Log.RemoveAll(line => line.Contains(how)));
    }

    /// <summary>Players pay each other, buy, spend, get and exchange, all at once and over bad lines.</summary>
    [Fact]
    public async Task Nothing_is_made_or_lost_when_many_trade_at_once_and_answers_get_lost()
    {
        const int count = 12;
        var lines = Enumerable.Range(0, count).Select(i => new LossyLine(i % 3 == 0 ? Second : Service, new Random(i))).ToArray();
        var players = new List<TestPlayer>();
        for (var i = 0; i < count; i++)
            players.Add(await TestPlayer.SignIn(lines[i], "player " + i));
        var (spent, given, gold) = (0, 0, 0);
        await Task.WhenAll(players.Select((player, number) => Task.Run(() => Trade(player, number))));

        async Task Trade(TestPlayer player, int number)
        {
            var random = new Random(100 + number);
            lines[number].IsLossy = true;
            for (var i = 0; i < 40; i++)
            {
                var chips = random.Next(1, 2000);
                switch (random.Next(5))
                {
                    // The guard itself makes the call. If it fails, no other case matches 0, so
                    // nothing is counted and the loop goes on.
                    case 0 when (await player.Insist(new SubtractCurrency("ch", (uint)chips))).IsSuccess:
                        Interlocked.Add(ref spent, chips);
                        break;
                    case 1
                        when (
                            await player.Insist(player.Request("test.give", new Dictionary<string, int> { ["chips"] = chips }))
                        ).IsSuccess:
                        Interlocked.Add(ref given, chips);
                        break;
                    case 2 when (await player.Insist(new PurchaseItem("booster_odd_even", "gg", 2))).IsSuccess:
                        Interlocked.Add(ref gold, 2);
                        break;
                    case > 2:
                        // Drawn for 3 and 4, so twice as often as each of the others. It shifts
                        // chips between players and leaves the sums alone, so its outcome isn't
                        // looked at.
                        await player.Insist(player.Request("test.send", new { to = players[random.Next(count)].Id, chips }));
                        break;
                }
            }
            lines[number].IsLossy = false;
        }

        var sums = new int[3];
        foreach (var player in players)
        {
            var owned = await player.Client.Ask(new GetInventory());
            sums[0] += owned.Balances["ch"];
            sums[1] += owned.Balances.GetValueOrDefault("gg");
            sums[2] += owned.Items.Sum(item => item.RemainingUses ?? 0);
        }
        // Twelve players begin with 60000 chips and 120 gold. A call that took effect twice after
        // a lost answer would show here, as would one that was half done. Each booster costs 2
        // gold and has one use, hence gold / 2.
        Assert.Equal([count * 5000 + given - spent, count * 10 - gold, gold / 2], sums);
        Assert.True(spent > 0 && given > 0 && gold > 0);
        Assert.Empty(Service.FindWrongBalances());
    }

    [Fact]
    public async Task Work_falls_due_once_whoever_comes_first()
    {
        var ann = await SignIn("Ann");
        // Due after ten minutes, it brings one gold: nothing at 9, one at 11, no more at 71,
        // though both servers look each time.
        await ann.Call("test.wait", 10);
        void Pass(int minutes)
        {
            Clock.Now += TimeSpan.FromMinutes(minutes);
            Parallel.Invoke(Service.RunDueWork, Second.RunDueWork);
        }
        Pass(9);
        Assert.Equal(10, await ann.Balance("gg"));
        Pass(2);
        Pass(60);
        Assert.Equal(11, await ann.Balance("gg"));
    }

    [Fact]
    public void The_operator_reads_once_that_the_disk_is_full_and_once_that_it_has_had_room_for_a_while()
    {
        var told = new List<string>();
        using var store = Store.Find(Address, Clock, Clock, told.Add);
        store.Open();
        void Run(FormattableString sql) => store.Change(database => database.Run(sql));
        void Write() => Run($"insert into step values ({Guid.NewGuid() + new string('x', 100_000)})");
        // Feigns a full disk. SQLite may not grow beyond the pages it has, as a limit below the
        // present size is raised to that; PostgreSQL gets a trigger which raises the same error as
        // a full disk.
        void Fill(bool isFull)
        {
            if (Address != null)
                Execute(
                    isFull
                        ? """
                        create function refuse() returns trigger language plpgsql as 'begin raise disk_full; end';
                        create trigger refuse before insert on step execute function refuse()
                        """
                        : "drop trigger refuse on step"
                );
            else if (isFull)
                Run($"pragma max_page_count = 1");
            else
                Run($"pragma max_page_count = 100000");
        }

        Fill(true);
        for (int i = 0; i < 3; i++)
        {
            Assert.True(Assert.Throws<StoreException>(Write).IsFull);
            // Reading goes on.
            store.Change(database => database.First<string>($"select name from step"));
        }
        Fill(false);
        Write();
        // Three failures made one message, and the first success makes none: room has to last a
        // while before it is told.
        Assert.Single(told);
        Clock.Now += TimeSpan.FromMinutes(2);
        Write();
        Write();
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void One_address_opens_only_so_many_accounts_a_day()
    {
        int SignUp(string address) =>
            Enumerable
                .Range(0, 25)
                .Count(i =>
                    Service
                        .Handle(
                            new(
                                "SignInWithCustomId",
                                $$"""{"CustomId":"a secret of {{i}} and {{Guid.NewGuid()}}","CreateAccount":true}""",
                                Address: IPAddress.Parse(address)
                            )
                        )
                        .Contains("Ticket")
                );
        Service.Settings = Service.Settings with { SignUpsPerDay = 20 };
        // Loopback isn't limited. IPv6 addresses that share their first 64 bits, as this one and
        // the next do, count as one.
        Assert.Equal((20, 25, 20), (SignUp("192.0.2.7"), SignUp("127.0.0.1"), SignUp("2001:db8:1:2::3")));
        Assert.Equal(0, SignUp("2001:db8:1:2::4")); // the same house
        // The limit runs by the calendar day, not by 24 hours: at 23:59 the address is still
        // refused, two minutes later it is free again.
        Clock.Set("2030-01-02 23:59");
        Service.RunDueWork();
        Assert.Equal(0, SignUp("192.0.2.7"));
        Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(20, SignUp("::ffff:192.0.2.7"));
        Service.Settings = Service.Settings with { SignUpsPerDay = 23 };
        // 23 less the 20 just used, which were counted for the same address though it was written
        // as IPv6. The new limit holds at once.
        Assert.Equal(3, SignUp("192.0.2.7"));
    }

    [Fact]
    public async Task Nobody_fills_the_store_from_one_address()
    {
        string? ticket = (await SignIn("Ann")).Client.Ticket;
        string log = $$"""{"Name":"log","Content":"{{new string('A', 500_000)}}"}""";
        // Counts how many of 60 files are accepted. It reads ticket when called, so after Bob
        // signs in the files are his.
        int HandIn(string address) =>
            Enumerable
                .Range(0, 60)
                .Count(_ => Service.Handle(new("StoreFile", log, ticket, Address: IPAddress.Parse(address))).Contains("log"));
        // 42 files hold 21 million characters, after which the address is refused. The count goes
        // by address, as Ann gets another 42 from the next one.
        Assert.Equal((42, 60, 42), (HandIn("192.0.2.7"), HandIn("127.0.0.1"), HandIn("192.0.2.8")));
        // Whose answer was lost still gets it.
        string Repeat() => Service.Handle(new("StoreFile", log, ticket, "repeated", IPAddress.Parse("192.0.2.9")));
        string first = Repeat();
        // The repeated file took one of the 42 places. Its answer still comes after they are used
        // up, since it is the one kept for that id and not a new file.
        Assert.Equal((41, first), (HandIn("192.0.2.9"), Repeat()));
        // Nor is it his neighbours' fault.
        ticket = (await SignIn("Bob")).Client.Ticket;
        Assert.Equal(1, HandIn("192.0.2.7"));
        string signIn = """{"CustomId":"the secret of a third one","CreateAccount":true}""";
        Assert.Contains("Ticket", Service.Handle(new("SignInWithCustomId", signIn, Address: IPAddress.Parse("192.0.2.7"))));
        Clock.Now += TimeSpan.FromHours(1.1);
        Assert.Equal(42, HandIn("192.0.2.7"));
    }

    [Fact]
    public void A_crowd_of_new_players_gets_in_at_once()
    {
        var refused = new ConcurrentBag<string>();
        // Threads and not tasks: Handle blocks, and the thread pool would let them in only bit by
        // bit.
        var crowd = Enumerable
            .Range(0, 200)
            .Select(i => new Thread(() =>
            {
                var reply = Service.Handle(
                    new("SignInWithCustomId", $$"""{"CustomId":"a secret of {{i}} and {{Guid.NewGuid()}}","CreateAccount":true}""")
                );
                if (!reply.Contains("Ticket"))
                    refused.Add(reply);
            }))
            .ToList();
        crowd.ForEach(player => player.Start());
        crowd.ForEach(player => player.Join());
        Assert.Empty(refused);
    }

    [Fact]
    public async Task A_player_fills_only_so_much()
    {
        var ann = await SignIn("Ann");
        var text = new string('x', 900_000);
        var errors = new List<BackendErrorCode?>();
        for (var i = 0; i < 6; i++)
            errors.Add(await ann.Client.Error(new UpdateUserData(new Dictionary<string, string?> { ["map" + i] = text })));
        // Four texts make 3.6 million characters; a fifth would make 4.5 million, which is too
        // much.
        Assert.Equal([null, null, null, null, BackendErrorCode.InvalidRequest, BackendErrorCode.InvalidRequest], errors);
        // Weighed after the whole change: one text goes as another comes, so the sum stays the
        // same.
        Assert.Null(await ann.Client.Error(new UpdateUserData(new Dictionary<string, string?> { ["map0"] = null, ["map9"] = text })));
        for (var i = 0; i < 30; i++)
        {
            Clock.Now += TimeSpan.FromSeconds(1);
            await ann.Call("test.praise");
        }
        // However often she is praised, what is kept for her stays within these bounds.
        Assert.InRange((long)(await ann.Call("test.weigh"))!, 100_000, 600_000);
    }
}

public sealed class StoreOnSqlite() : StoreTests(Sqlite);

public sealed class StoreOnPostgres() : StoreTests(Postgres);
