/*
 * Tests the backend service through its own client, over a connection within the process. Most
 * tests sign in a player with SignIn, get a session key from Login, and then run cloud functions
 * through Call or typed requests through Reply and Error. A new login replaces the key before it,
 * so a test must use the latest. Clients within a test share one service and thus see each other's
 * accounts, while xUnit builds the class anew for each test.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public sealed class BackendTests : IDisposable
{
    /// <summary>
    /// The lambda asks for the current test when a message comes, not when the service is made.
    /// </summary>
    readonly BackendService _service = new(log: message => TestContext.Current.SendDiagnosticMessage(message));

    [Fact]
    public async Task A_platform_user_keeps_his_account_and_gets_his_gifts_once()
    {
        // SignIn has already run processLogin once, so the gifts are in the balances read next.
        var client = await SignIn("a device's own secret");
        var first = await Reply(client, new GetInventory());
        Assert.Equal(5000, first.Balances["ch"]);
        Assert.Equal(10, first.Balances["gg"]);

        // The same secret leads to the same platform user but brings a fresh code, as SignIn has
        // used up the earlier one.
        var user = await Reply(client, new GetPlatformUser("a device's own secret"));
        // False forbids making an account, so success shows that the old one was found.
        var again = await Reply(client, new SignInWithPlatform(user.Code, false));
        Assert.False(again.IsNew);
        Assert.Matches("^[0-9A-Z]{15,}$", again.PlayerId);
        Assert.Equal(user.Id, again.PlatformUserId);
        var key = await Login(client);
        // The second processLogin for this account. Balances equal to the first ones show that it
        // gave nothing more.
        Assert.Null((await Call(client, key, "processLogin")).Error);
        Assert.Equal(first.Balances, (await Reply(client, new GetInventory())).Balances);

        Assert.Equal(BackendErrorCode.InvalidRequest, await Error(client, new SignInWithPlatform(user.Code, true))); // a code works once
    }

    [Fact]
    public async Task A_mistyped_link_code_opens_no_account()
    {
        var client = new BackendClient(new InProcessConnection(_service));
        // With creation forbidden, an id nobody has must be an error and not a new, empty account.
        Assert.Equal(BackendErrorCode.UnknownAccount, await Error(client, new SignInWithCustomId("ABCDEFGHIJKLMNOP", false)));
        Assert.False(client.IsSignedIn);
        // The failed attempt must leave no half-open session behind.
        Assert.Equal(BackendErrorCode.NotSignedIn, await Error(client, new GetInventory()));
    }

    [Fact]
    public async Task Players_read_only_what_is_meant_for_them()
    {
        var ann = await SignIn("Ann's secret of her device");
        var bob = await SignIn("Bob's secret of his device");
        // Signs Ann in under another id, and the updates below belong to the account returned
        // here: Bob finds them under this id.
        var annsId = (await Reply(ann, new SignInWithCustomId("another secret of Ann", true))).PlayerId;
        // The first key is full of quotes and SQL to show that keys are handled as plain data. The
        // last is never written, so no answer may contain it.
        string[] keys = ["'; drop table account; --", "open", "closed", "missing"];
        // The last argument makes both entries public; "closed" is written without it and stays
        // private.
        await Reply(ann, new UpdateUserData(new Dictionary<string, string?> { [keys[0]] = "x", ["open"] = "1" }, true));
        await Reply(ann, new UpdateUserData(new Dictionary<string, string?> { ["closed"] = "2" }));
        await Reply(ann, new UpdateUserData(new Dictionary<string, string?> { ["open"] = "3" })); // stays public

        var own = await Reply(ann, new GetUserData(keys, UserDataStore.Writable));
        Assert.Equal([keys[0], "open", "closed"], own.Keys);
        // Bob asks for the same four keys and gets no error for "closed"; it is simply left out,
        // just like a missing one.
        var others = await Reply(bob, new GetUserData(keys, UserDataStore.Writable, annsId));
        Assert.Equal([keys[0], "open"], others.Keys);
        Assert.Equal("3", others["open"]);
        // The entries went to the writable store, so the same keys find nothing in this one.
        Assert.Empty(await Reply(bob, new GetUserData(keys, UserDataStore.ReadOnly, annsId)));
        // The server's store is refused outright, even to the owner of the account.
        Assert.Equal(BackendErrorCode.InvalidRequest, await Error(ann, new GetUserData(["FirstLogin"], UserDataStore.Server)));

        // A null value deletes the entry.
        await Reply(ann, new UpdateUserData(new Dictionary<string, string?> { ["open"] = null }));
        Assert.DoesNotContain("open", (await Reply(ann, new GetUserData(keys, UserDataStore.Writable))).Keys);
    }

    [Fact]
    public async Task A_second_device_ends_the_session_of_the_first()
    {
        var client = await SignIn("a device's own secret");
        var old = await Login(client);
        Assert.Null((await Call(client, old, "CheckSessionKey")).Error);
        // The same client logs in twice, which is enough: it is the new key that ends the old
        // session, whatever device asks.
        var current = await Login(client);
        Assert.Contains("session key", (await Call(client, old, "processLogin")).Error);
        var reply = await Call(client, current, "CheckSessionKey");
        // The reply proves itself with a hash over the seed that Call sends and the session key,
        // so the expected value can be worked out here. The next check shows that the key really
        // counts in it.
        Assert.Equal(CheckValues.OfReply("seed1234", current).ToString(), reply.SecretHash);
        Assert.NotEqual(CheckValues.OfReply("seed1234", old).ToString(), reply.SecretHash);
    }

    /// <summary>Loading goes on only when each of these answers.</summary>
    [Theory]
    [InlineData("processLogin", null)]
    [InlineData("cancelReadyToStartV2", null)]
    [InlineData("consumeRememberedSteamItems", null)]
    [InlineData("grantAllRemembered", null)]
    [InlineData("getParsedLootboxContent", "{}")]
    [InlineData("sendUnclaimedBattlePassRewards", "false")]
    [InlineData("getCurrentBattlePassEvent", null)]
    [InlineData("initLocalTournamentManager", null)]
    [InlineData("getTournamentMapData", "{}")]
    public async Task Loading_gets_its_answers(string function, string? expected)
    {
        var client = await SignIn("a device's own secret");
        // SignIn keeps its key to itself, so a new one is fetched. The expected text is compared
        // as raw JSON: "{}" and "false" are strings here, and null means no result at all.
        var reply = await Call(client, await Login(client), function);
        Assert.Null(reply.Error);
        Assert.Equal(expected, reply.ResultJson);
    }

    [Fact]
    public async Task A_bet_is_set_aside_within_the_balance_and_given_back()
    {
        var client = await SignIn("a device's own secret");
        var key = await Login(client);
        object Search(int amount) => new { gameSettings = new { TimeMode = "QuickGame" }, bet = new { currency = "ch", amount } };
        // One more than the 5000 chips a new player has. The cancel after it returns nothing, so
        // the refused search left no stake behind.
        Assert.NotNull((await Call(client, key, "readyToStartV3", Search(5001))).Error);
        Assert.Null((await Call(client, key, "cancelReadyToStartV2")).ResultJson);

        // The whole balance is the upper limit and still allowed.
        var ready = await Call(client, key, "readyToStartV3", Search(5000));
        var bet = JsonNode.Parse(ready.ResultJson!)!["bet"]!;
        Assert.True((bool)bet["available"]!);
        Assert.Equal(5000, (int)bet["amount"]!);
        // Cancelling hands back the very answer that readyToStartV3 gave, and a second cancel
        // finds nothing, so a stake can't be returned twice.
        Assert.Equal(ready.ResultJson, (await Call(client, key, "cancelReadyToStartV2")).ResultJson);
        Assert.Null((await Call(client, key, "cancelReadyToStartV2")).ResultJson);
    }

    [Fact]
    public async Task Boosters_cost_gold_while_there_is_some()
    {
        var client = await SignIn("a device's own secret");
        var key = await Login(client);
        // Three equal purchases bring the 10 gold down to 1, which makes 3 apiece. The two refused
        // ones below must not touch that last piece.
        foreach (var item in new[] { "booster_double", "booster_double", "booster_double" })
            Assert.Null((await Call(client, key, "purchaseGadget", item)).Error);
        Assert.NotNull((await Call(client, key, "purchaseGadget", "booster_odd_even")).Error);
        Assert.NotNull((await Call(client, key, "purchaseGadget", "odd")).Error);
        Assert.Equal(1, (await Reply(client, new GetInventory())).Balances["gg"]);
    }

    [Fact]
    public async Task A_function_that_cant_run_says_so()
    {
        var client = await SignIn("a device's own secret");
        // Sent through Reply and not Call, because Call insists that there is no Failure. The
        // request itself succeeds; what went wrong with the function stands inside the result.
        var unknown = await Reply(client, new RunFunction("noSuchFunction", "{}"));
        Assert.Equal("UnknownFunction", unknown.Failure?.Error);
        // The session key is valid, so it is the number given as Tag that the function fails on.
        var envelope = new { sessionKey = await Login(client), requestData = new { Tag = 5 } };
        var unread = await Reply(client, new RunFunction("SelectSelectedRegionTag", JsonSerializer.Serialize(envelope)));
        Assert.Equal("InvalidArgument", unread.Failure?.Error);
    }

    [Fact]
    public async Task Title_data_holds_what_loading_needs()
    {
        var client = await SignIn("a device's own secret");
        string[] keys = ["Version[3]", "OnlineStateCheckInterval[0]", "ReconnectionTimeInterval[1]", "no such key"];
        var data = await Reply(client, new GetTitleData(keys));
        // An unknown key is left out without an error, so three of the four come back.
        Assert.Equal(keys[..3], data.Keys);
        // Values are JSON text, which is why the string keeps its own quotes.
        Assert.Equal("\"1m\"", data["OnlineStateCheckInterval[0]"]);
    }

    [Theory]
    [InlineData("GetTitleData", "{")]
    [InlineData("GetTitleData", "null")]
    [InlineData("GetTitleData", """{"Keys":null}""")]
    [InlineData("GetTitleData", """{"Keys":[null]}""")]
    [InlineData("GetUserData", """{"Keys":[]}""")]
    [InlineData("BackendService", "{}")]
    [InlineData("", "")]
    public void Hostile_requests_get_an_error(string operation, string body)
    {
        // Goes straight to Handle, since the typed client would not write such bodies. Broken
        // JSON, null in several places, an empty list and names that are no operation must each
        // end in an error reply and not in an exception; any of the three codes will do.
        var reply = JsonNode.Parse(_service.Handle(operation, null, body))!;
        Assert.Contains((int)reply["Error"]!["Code"]!, new[] { 1000, 2000, 2001 });
    }

    /// <summary>
    /// Gives a client whose account exists and has been through processLogin. The order matters:
    /// the code comes from the platform user, the account from the code, and the session key from a
    /// signed-in client.
    /// </summary>
    async Task<BackendClient> SignIn(string secret)
    {
        var client = new BackendClient(new InProcessConnection(_service));
        var user = await Reply(client, new GetPlatformUser(secret));
        await Reply(client, new SignInWithPlatform(user.Code, true));
        await Call(client, await Login(client), "processLogin");
        return client;
    }

    /// <summary>
    /// Each call makes the key from an earlier one useless.
    /// </summary>
    static async Task<string> Login(BackendClient client)
    {
        var reply = await Reply(client, new RunFunction("login", """{"sproutVersion":false}"""));
        // JSON within JSON: the result is an object whose resultJSON is a string, which has to be
        // parsed again to reach the key.
        return (string)JsonNode.Parse((string)JsonNode.Parse(reply.Result!)!["resultJSON"]!)!["sessionKey"]!;
    }

    /// <summary>
    /// Wraps the argument in the envelope that functions expect and takes the reply apart. An error
    /// in the tuple comes from the function itself; a request that fails, or a function that can't
    /// run, fails the test right here.
    /// </summary>
    static async Task<(string? Error, string? ResultJson, string? SecretHash)> Call(
        BackendClient client,
        string sessionKey,
        string function,
        object? argument = null
    )
    {
        const string time = "01/02/2030 03:04:05";
        var envelope = JsonSerializer.Serialize(
            new
            {
                sproutVersion = false,
                sessionKey,
                platform = "google",
                serverTime = time,
                timeHash = CheckValues.OfTime(time),
                randomHashSeed = "seed1234",
                requestData = argument,
            }
        );
        var reply = await Reply(client, new RunFunction(function, envelope));
        Assert.Null(reply.Failure);
        var response = JsonNode.Parse(reply.Result!)!;
        return ((string?)response["error"], (string?)response["resultJSON"], (string?)response["secretHash"]);
    }

    /// <summary>
    /// For requests that must succeed: a failure ends the test with the backend's error as the
    /// message.
    /// </summary>
    static async Task<T> Reply<T>(BackendClient client, BackendRequest<T> request)
        where T : notnull
    {
        var result = await client.Send(request, TestContext.Current.CancellationToken);
        Assert.True(result.IsSuccess, result.Error?.ToString());
        return result.Value;
    }

    /// <summary>
    /// Gives null when the request succeeds, so a test that expects a code also fails on unexpected
    /// success.
    /// </summary>
    static async Task<BackendErrorCode?> Error<T>(BackendClient client, BackendRequest<T> request)
        where T : notnull => (await client.Send(request, TestContext.Current.CancellationToken)).Error?.Code;

    /// <summary>
    /// xUnit calls this after each test, so no service outlives its own.
    /// </summary>
    public void Dispose() => _service.Dispose();
}
