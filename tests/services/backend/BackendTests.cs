/*
 * Sends requests and functions to a BackendService in the same process and checks sign-in,
 * sessions, visibility of data, payment and the handling of bad input. xUnit builds a new instance
 * for each test case, so the base opens a fresh store every time and exact balances can be
 * expected: a new player has 5000 ch and 10 gg. Error and Refusal give null when a request or
 * function succeeds, so NotNull in these tests means refused. The two classes at the end run the
 * same tests on either store.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class BackendTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task A_platform_user_keeps_his_account_and_gets_his_gifts_once()
    {
        var player = await SignIn("Ann");
        var first = await player.Client.Ask(new GetInventory());
        Assert.Equal(5000, first.Balances["ch"]);
        Assert.Equal(10, first.Balances["gg"]);

        // SignIn("Ann") has already opened an account under this same secret, which is why the
        // code leads to an existing one and IsNew is false.
        var user = await player.Client.Ask(new GetPlatformUser("the device's secret of Ann"));
        var again = await player.Client.Ask(new SignInWithPlatform(user.Code, false));
        Assert.False(again.IsNew);
        Assert.Matches("^[0-9A-Z]{15,}$", again.PlayerId);
        Assert.Equal(user.Id, again.PlatformUserId);
        // Renew signs the same player in again. Running processLogin a second time must leave the
        // balances as they were.
        await (await player.Renew()).Call("processLogin");
        Assert.Equal(first.Balances, (await player.Client.Ask(new GetInventory())).Balances);

        Assert.Equal(BackendErrorCode.InvalidRequest, await player.Client.Error(new SignInWithPlatform(user.Code, true))); // a code works once

        // A device may hold several secrets; Played has to rank the one with a used account above
        // one that was never seen.
        async Task<int> Played(string secret) => (await player.Client.Ask(new GetPlatformUser(secret, IsOneOfSeveral: true))).Played;
        Assert.True(await Played("the device's secret of Ann") > await Played("another secret of hers"));
    }

    [Fact]
    public async Task A_mistyped_link_code_opens_no_account()
    {
        var client = new BackendClient(new InProcessConnection(Service));
        // With false for creating an account, an unknown id is an error. The client must not count
        // as signed in afterwards, so the next request fails before it reaches any inventory.
        Assert.Equal(BackendErrorCode.UnknownAccount, await client.Error(new SignInWithCustomId("ABCDEFGHIJKLMNOP", false)));
        Assert.False(client.IsSignedIn);
        Assert.Equal(BackendErrorCode.NotSignedIn, await client.Error(new GetInventory()));
    }

    [Fact]
    public async Task Players_read_only_what_is_meant_for_them()
    {
        var ann = await SignIn("Ann");
        var bob = (await SignIn("Bob")).Client;
        // The first key would break a statement if keys were pasted into the SQL; it has to come
        // back like any other name.
        string[] keys = ["'; drop table account; --", "open", "closed", "missing"];
        // The last argument makes these keys public. "closed" is written without it and stays
        // private.
        await ann.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { [keys[0]] = "x", ["open"] = "1" }, true));
        await ann.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { ["closed"] = "2" }));
        await ann.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { ["open"] = "3" })); // stays public

        // "missing" is left out of the answer rather than returned with null.
        var own = await ann.Client.Ask(new GetUserData(keys, UserDataStore.Writable));
        Assert.Equal([keys[0], "open", "closed"], own.Keys);
        // The third argument names whose data is read. Bob gets the public keys, and no hint that
        // "closed" exists.
        var others = await bob.Ask(new GetUserData(keys, UserDataStore.Writable, ann.Id));
        Assert.Equal([keys[0], "open"], others.Keys);
        Assert.Equal("3", others["open"]);
        // The stores are separate: keys written as Writable don't show up under ReadOnly, and the
        // Server store is refused even to the player himself.
        Assert.Empty(await bob.Ask(new GetUserData(keys, UserDataStore.ReadOnly, ann.Id)));
        Assert.Equal(BackendErrorCode.InvalidRequest, await ann.Client.Error(new GetUserData(["FirstLogin"], UserDataStore.Server)));

        // Null as a value deletes the key.
        await ann.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { ["open"] = null }));
        Assert.DoesNotContain("open", (await ann.Client.Ask(new GetUserData(keys, UserDataStore.Writable))).Keys);
    }

    [Fact]
    public async Task A_second_device_ends_the_session_of_the_first()
    {
        var old = await SignIn("Ann");
        Assert.Null(await old.Refusal("CheckSessionKey"));
        // From here on the first session is stale: its functions are refused with a message that
        // names the session key.
        var current = await old.Renew();
        Assert.Contains("session key", await old.Refusal("processLogin"));
        // Goes through Ask and Request instead of Call because the raw reply is needed for its
        // hash.
        var reply = await current.Client.Ask(current.Request("CheckSessionKey"));
        var hash = (string?)JsonNode.Parse(reply.Result!)!["secretHash"];
        // The hash depends on the session key. The same seed with the old key must give another
        // value, or a client couldn't tell whose session was confirmed.
        Assert.Equal(CheckValues.OfReply("seed1234", current.SessionKey).ToString(), hash);
        Assert.NotEqual(CheckValues.OfReply("seed1234", old.SessionKey).ToString(), hash);
    }

    /// <summary>Loading goes on only when each of these answers.</summary>
    [Theory]
    [InlineData("processLogin", null)]
    [InlineData("cancelReadyToStartV2", null)]
    [InlineData("consumeRememberedSteamItems", null)]
    [InlineData("grantAllRemembered", null)]
    [InlineData("sendUnclaimedBattlePassRewards", "false")]
    [InlineData("getTournamentMapData", "{}")]
    public async Task Loading_gets_its_answers(string function, string? expected) =>
        Assert.Equal(expected, (await (await SignIn("Ann")).Call(function))?.ToJsonString());

    [Fact]
    public async Task Who_looks_for_a_match_hears_whether_he_can_pay_it()
    {
        var player = await SignIn("Ann");
        object Search(int amount) => new { gameSettings = new { TimeMode = "QuickGame" }, bet = new { currency = "ch", amount } };
        // One chip more than the 5000 a new player has is refused; a bet of exactly 5000 is
        // accepted.
        Assert.NotNull(await player.Refusal("readyToStartV3", Search(5001)));
        var ready = await player.Call("readyToStartV3", Search(5000));
        var bet = ready!["bet"]!;
        Assert.True((bool)bet["available"]!);
        Assert.Equal(5000, (int)bet["amount"]!);
    }

    [Fact]
    public async Task Boosters_cost_gold_while_there_is_some()
    {
        var player = await SignIn("Ann");
        // The tickets offer is sold through PurchaseItem, but purchaseGadget has to refuse it as
        // it does an unknown name.
        foreach (var item in new[] { "odd", "exchange_wnd_tickets_offer" })
            Assert.NotNull(await player.Refusal("purchaseGadget", item));
        // Three at 3 gold each take 9 of the 10. The next booster is refused, and the 1 left over
        // shows that the refusal cost nothing.
        foreach (var item in new[] { "booster_double", "booster_double", "booster_double" })
            await player.Call("purchaseGadget", item);
        Assert.NotNull(await player.Refusal("purchaseGadget", "booster_odd_even"));
        Assert.Equal(1, await player.Balance("gg"));
    }

    [Fact]
    public async Task A_function_that_cant_run_says_so()
    {
        var player = await SignIn("Ann");
        // The request itself succeeds; what went wrong in the function is told in Failure, not as
        // an error of the request.
        var unknown = await player.Client.Ask(new RunFunction("noSuchFunction", "{}"));
        Assert.Equal("UnknownFunction", unknown.Failure?.Error);
        // Tag is text, so a number can't be read into the argument.
        var unread = await player.Client.Ask(player.Request("SelectSelectedRegionTag", new { Tag = 5 }));
        Assert.Equal("InvalidArgument", unread.Failure?.Error);
    }

    [Fact]
    public async Task Title_data_holds_what_loading_needs_and_no_secrets()
    {
        var player = await SignIn("Ann");
        // The last two must be missing from the answer without making the request fail.
        string[] keys = ["Version[3]", "OnlineStateCheckInterval[0]", "ReconnectionTimeInterval[1]", "no such key", "StartSet"];
        var data = await player.Client.Ask(new GetTitleData(keys));
        Assert.Equal(keys[..3], data.Keys);
        // Values are JSON text themselves, so the quotes belong to the value.
        Assert.Equal("\"1m\"", data["OnlineStateCheckInterval[0]"]);
    }

    [Theory]
    [InlineData("GetTitleData", "{")]
    [InlineData("GetTitleData", "null")]
    [InlineData("GetTitleData", """{"Keys":null}""")]
    [InlineData("GetTitleData", """{"Keys":[null]}""")]
    [InlineData("GetUserData", """{"Keys":[]}""")]
    [InlineData("BackendService", "{}")]
    [InlineData("SignInWithCustomId", """{"CustomId":"\ud800 is half a sign","CreateAccount":true}""")]
    [InlineData("SignInWithPlatform", """{"Code":"\u0000","CreateAccount":true}""")]
    [InlineData("", "")]
    public void Hostile_requests_get_an_error(string operation, string body)
    {
        // Calls Handle directly, since a client wouldn't produce such bodies. Whatever comes in,
        // it must return JSON with an error code and not throw.
        var reply = JsonNode.Parse(Service.Handle(new(operation, body)))!;
        Assert.Contains((int)reply["Error"]!["Code"]!, new[] { 1000, 2000, 2001 });
    }
}

public sealed class BackendOnSqlite() : BackendTests(Sqlite);

/// <summary>
/// The base skips these when MERCAVIA_POSTGRES isn't set.
/// </summary>
public sealed class BackendOnPostgres() : BackendTests(Postgres);
