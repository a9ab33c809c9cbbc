/*
 * Tests how backend servers divide the regions among them on one PostgreSQL, and what happens when
 * one waits, leaves or is missed. A server holds its regions by advisory locks, which go when its
 * database session ends. TakeCharge names the first region on the server's list that it couldn't
 * get, or gives null. Open makes a server that has not yet asked for its regions, Begin also waits
 * until they are free and takes them, and End disposes a server and waits for its lock to go.
 * Other tests cover the exchange of users, returned stakes and calls meant for another region.
 */
using System.Net;
using System.Net.Sockets;
using Mercavia.Server;
using Microsoft.AspNetCore.Builder;
using Npgsql;

namespace Mercavia.Services.Tests;

/// <summary>Servers that share the regions on one PostgreSQL.</summary>
public sealed class RegionTests() : BackendTest(Postgres)
{
    [Fact]
    public void Each_region_has_one_server()
    {
        var (eu, us) = (Begin("eu", "ru"), Begin("us", "asia"));
        Assert.Null(eu.TakeCharge());
        var rival = Open("asia", "ru");
        // The rival wants asia and ru and finds both held, so it names asia. Once us has ended it
        // gets asia and names ru.
        Assert.Equal("asia", rival.TakeCharge());
        Assert.Equal("eu", Service.TakeCharge());
        // Servers of earlier versions wanted this one for themselves.
        Assert.False((bool)Execute("select pg_try_advisory_lock(17301)")!);
        End(us, "us");
        Assert.Equal("ru", rival.TakeCharge());

        // Who loses the database for a moment may find another in his place.
        Execute("select count(pg_terminate_backend(pid)) from pg_locks where classid = 17301 and objid = 0 and objsubid = 2");
        AwaitNobody("eu");
        Assert.Null(rival.TakeCharge());
        // It gets eu back but not ru, which the rival has taken in between.
        Assert.Equal("ru", eu.TakeCharge());
    }

    [Fact]
    public void Who_cant_ask_takes_no_region_from_its_server()
    {
        using var charge = new PostgresCharge(new NpgsqlConnectionStringBuilder("Host=/nowhere"));
        // A database that can't be reached counts as a region not gained: Take names the region
        // instead of throwing.
        Assert.Equal("eu", charge.Take(["eu"]));
    }

    /// <summary>As a proxy does it whose database is away. What the driver throws depends on how far the line has come.</summary>
    [Fact]
    public void A_line_that_breaks_as_it_is_made_is_no_fault()
    {
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        // Accepts connections and drops them at once. The loop ends when the listener is disposed
        // and the waiting accept throws.
        _ = Task.Run(async () =>
        {
            while (true)
                (await proxy.AcceptSocketAsync()).Close(0);
        });
        int port = ((IPEndPoint)proxy.LocalEndpoint).Port;
        using var charge = new PostgresCharge(
            new NpgsqlConnectionStringBuilder($"Host=127.0.0.1;Port={port};Username=x;GSS Encryption Mode=Disable")
        );
        // Many tries, because the break can come at a different point each time and the answer
        // must still be the same.
        Assert.All(Enumerable.Repeat("eu", 1000), region => Assert.Equal(region, charge.Take([region])));
    }

    [Fact]
    public async Task A_server_gives_way_to_one_that_waits_and_only_then()
    {
        var (eu, next) = (Begin("eu", "ru"), Open("eu", "ru"));
        // Nobody follows yet, so this returns and eu keeps its regions, as the next line shows.
        eu.GiveWay();
        Assert.Equal("eu", next.TakeCharge());
        using var following = next.Follow();
        // Needs a thread of its own, because GiveWay blocks until the follower disposes what
        // Follow gave it.
        var leaving = Task.Run(eu.GiveWay, TestContext.Current.CancellationToken);
        Assert.True(SpinWait.SpinUntil(() => next.TakeCharge() == null, 60_000));
        // It has ended, and nobody has driven it out.
        Assert.Null(eu.TakeCharge());
        Assert.False(leaving.IsCompleted);
        following!.Dispose();
        await leaving;
        Assert.Null(next.TakeCharge());
    }

    [Fact]
    public void A_new_version_that_only_gets_ready_leaves_the_store_to_the_one_before_it()
    {
        const string step = "010-report-news";
        // Takes the store back to the state before this step, so that there is something left to
        // do for a service that opens.
        Execute($"drop table report_news; delete from step where name = '{step}'");
        using var next = new BackendService(Address, Clock, Log.Add, opensLater: true);
        next.TakeCharge();
        Assert.Equal(0L, Execute($"select count(*) from step where name = '{step}'"));
        next.Open();
        // The table is empty, but the query would throw if Open had not made it again.
        Assert.Equal(0L, Execute("select count(*) from report_news"));

        // One that is too old drives nobody out.
        Execute("insert into step (name) values ('999-later')");
        // The store has a step that this program doesn't know, so the constructor itself throws,
        // even for a service that opens later.
        Assert.Throws<OutgrownException>(() => new BackendService(Address, Clock, opensLater: true));
    }

    [Fact]
    public void Servers_tell_each_other_who_is_there()
    {
        var (eu, us) = (Begin("eu", "ru"), Begin("us", "asia"));
        var noon = Clock.Now.UtcDateTime;
        static Dictionary<string, DateTime> Users(params (string Id, DateTime Since)[] users) =>
            users.ToDictionary(user => user.Id, user => user.Since);

        Assert.Empty(eu.MeetOthers(Users(("ANN", noon), ("BOB", noon)))!);
        // The clock there is behind, and Ann hasn't left yet.
        var there = Users(("ANN", noon.AddSeconds(-1)), ("CAT", noon));
        Assert.Equal(Users(("ANN", noon), ("BOB", noon)), us.MeetOthers(there));
        // The new list of eu replaces its old one, so us hears only of Bob afterwards. Ann still
        // comes back from us, with the time noted there, a second before noon.
        Assert.Equal(there, eu.MeetOthers(Users(("BOB", noon))));
        Assert.Equal(Users(("BOB", noon)), us.MeetOthers(there));
        Assert.Equal(there, eu.MeetOthers(Users()));
        End(us, "us");
        Assert.Empty(eu.MeetOthers(Users())!);
    }

    [Fact]
    public async Task A_region_that_stays_without_a_server_gives_its_stakes_back()
    {
        var (eu, us) = (Begin("eu", "ru"), Begin("us", "asia"));
        var players = new List<TestPlayer>();
        foreach (string region in new[] { "eu", "us" })
        {
            TestPlayer[] pair = [await SignIn("one in " + region), await SignIn("another in " + region)];
            Matches.Noted = new(region, "room", [pair[0].Id, pair[1].Id], 300) { Region = region };
            Assert.Empty(TakeStakes());
            players.Add(pair[0]);
        }
        async Task AssertChips(int here, int there)
        {
            // The meeting comes before the balances are read, so that eu has had its chance to
            // notice that us is missing.
            eu.MeetOthers(new Dictionary<string, DateTime>());
            Assert.Equal((here, there), (await players[0].Balance("ch"), await players[1].Balance("ch")));
        }
        End(us, "us");
        await AssertChips(4700, 4700);
        Clock.Now += TimeSpan.FromMinutes(9);
        // Another comes in time, and goes again.
        us = Begin("us", "asia");
        await AssertChips(4700, 4700);
        End(us, "us");
        await AssertChips(4700, 4700);
        // By now 18 minutes have passed since us first ended, but only 9 since it ended again, so
        // the stakes stay. The next 2 make it 11, which is past the limit of 10.
        Clock.Now += TimeSpan.FromMinutes(9);
        await AssertChips(4700, 4700);
        Clock.Now += TimeSpan.FromMinutes(2);
        await AssertChips(4700, 5000);
        // Both players of the match in us get their 300 back, which makes 600, though only one
        // balance is checked above.
        Assert.Equal(
            "The region us has had no server for 10 minutes. Matches that gave their stakes back: 1, chips: 600",
            Assert.Single(Log)
        );
        Log.Clear();
    }

    [Fact]
    public async Task Clients_follow_a_call_to_the_server_that_saw_the_match_and_their_tickets_go_nowhere_else()
    {
        var (eu, us) = (Open("eu", "ru"), Open("us", "asia"));
        await using var near = await Serve(us);
        await using var far = await Serve(eu);
        // The address of far can be set only now, because its port is chosen when it starts.
        us.Settings = new() { RoomServers = new Dictionary<string, Uri> { ["eu"] = new(far.Urls.First()) } };
        using var connection = new HttpConnection(new Uri(near.Urls.First()));
        var ann = await TestPlayer.SignIn(connection, "Ann");
        Matches.Noted = new("match", "room", [ann.Id], 0) { Region = "eu" };
        ann.Client.Region = "eu";
        await ann.Call("startGameV2NoBet", new StartGameInfo("room"));
        Assert.Equal(1L, Execute("select count(*) from match"));

        // Somebody on the way sends everything to himself.
        using var thief = new TcpListener(IPAddress.Loopback, 0);
        thief.Start();
        await using var way = WebApplication.CreateSlimBuilder().Build();
        way.Urls.Add("http://127.0.0.1:0");
        way.Run(context =>
        {
            // A 307 asks for the same request again with the same body, so a client that obeyed
            // could hand over the ticket.
            context.Response.StatusCode = 307;
            context.Response.Headers.Location = $"http://{thief.LocalEndpoint}/backend/GetInventory";
            return Task.CompletedTask;
        });
        await way.StartAsync(TestContext.Current.CancellationToken);
        using var misled = new HttpConnection(new Uri(way.Urls.First()));
        var question = new BackendMessage(nameof(GetInventory), "{}", ann.Client.Ticket);
        await Assert.ThrowsAsync<HttpRequestException>(() => misled.Exchange(question, TestContext.Current.CancellationToken));
        // Pending would also show a connection that nobody has accepted, so not even an attempt
        // was made.
        Assert.False(thief.Pending());
    }

    BackendService Begin(params string[] regions)
    {
        var server = Open(regions);
        // Locks of a server that has just ended could still be there, and TakeCharge would then
        // name a region instead of giving null.
        Array.ForEach(regions, AwaitNobody);
        Assert.Null(server.TakeCharge());
        return server;
    }

    void End(BackendService server, string region)
    {
        server.Dispose();
        AwaitNobody(region);
    }

    /// <summary>The database frees a region a moment after its server's line has ended.</summary>
    void AwaitNobody(string region)
    {
        // PostgreSQL shows an advisory lock with two int keys as classid and objid with objsubid
        // 2, and one with a single bigint key with objsubid 1. The second key here is the region's
        // place in Codes.
        string locks = $"from pg_locks where classid = 17301 and objid = {RoomRegions.Codes.IndexOf(region)} and objsubid = 2";
        // count(*) arrives as a long, so the pattern has to be 0L; a plain 0 would never match.
        Assert.True(SpinWait.SpinUntil(() => Execute("select count(*) " + locks) is 0L, 60_000));
    }

    static async Task<WebApplication> Serve(BackendService backend)
    {
        var limits = new LimitWatch();
        // Port 0 lets the system choose a free one, so callers read the address from Urls after
        // the start.
        var options = new ServerOptions(new IPEndPoint(IPAddress.Loopback, 0), "", null);
        var door = new WebDoor(options, null, "", new(null), backend, new(), new(), new(limits), CancellationToken.None).Build();
        await door.StartAsync(TestContext.Current.CancellationToken);
        return door;
    }
}
