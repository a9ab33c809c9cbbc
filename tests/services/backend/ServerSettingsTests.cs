/*
 * Checks how a server's settings are read from JSON and what they change while it runs. Each text
 * goes through Read, which puts it into a temporary file for ServerSettings.Read. The result is
 * assigned to Service.Settings and holds from the next call on, without a restart; clients within
 * the process then show the effect. A text that makes no sense must end in an IOException with a
 * telling message.
 */
namespace Mercavia.Services.Tests;

public sealed class ServerSettingsTests() : BackendTest(BackendTest.Sqlite)
{
    [Fact]
    public async Task What_the_file_says_holds_and_what_it_leaves_out_stays()
    {
        Service.Settings = Read(
            """
            {
              // For our club.
              "StartSet": { "chips": 777 },
              "SignUpsPerHour": 700, // as it was called before
              "PromoCodes": [{ "Code": "CLUB-NIGHT", "Rewards": { "chips": 23 } }],
              "RoomServers": { "us": "https://us.example.org" },
            }
            """
        );
        var ann = await SignIn("Ann");
        // None stands for no error: the code is found although it is typed in small letters.
        Assert.Equal("None", (string?)(await ann.Call("tryRedeemUniversalPromocode", "club-night"))!["Error"]);
        // 777 to start with and 23 from the code.
        Assert.Equal(800, await ann.Balance("ch"));
        Assert.Equal("""{"us":"https://us.example.org"}""", (await ann.Client.Ask(new GetTitleData(["RoomServers"])))["RoomServers"]);
        Assert.NotEmpty(await ann.Client.Ask(new GetTitleNews()));
        Assert.Equal(700, Service.Settings.SignUpsPerDay);
    }

    [Fact]
    public async Task Plain_news_come_on_pages()
    {
        Service.Settings = Read(
            """{ "News": [{ "Id": "1", "Title": "", "Body": "We are open.\nEvery Friday!\n", "Time": "2030-01-01T00:00:00Z" }] }"""
        );
        var news = (await (await SignIn("Ann")).Client.Ask(new GetTitleNews())).Single();
        // Each line becomes a page, and the line break at the end doesn't open a third one.
        Assert.Equal("[page1]We are open.[/page1][page2]Every Friday![/page2]", news.Body);
    }

    [Theory, InlineData(null, false), InlineData("CHESS", false), InlineData("CLUB", true)]
    public async Task A_server_can_be_for_one_game(string? title, bool isLetIn)
    {
        Service.Settings = Read("""{ "TitleId": "CLUB" }""");
        var client = new BackendClient(new InProcessConnection(Service));
        var answer = await client.Send(new SignInWithCustomId("a long and secret text", true) { TitleId = title });
        Assert.Equal((isLetIn, isLetIn), (answer.IsSuccess, client.IsSignedIn));
    }

    [Fact]
    public async Task Who_is_shut_out_stays_outside_until_he_is_let_in_again()
    {
        var client = new BackendClient(new InProcessConnection(Service));
        var request = new SignInWithCustomId("a long and secret text", true);
        string ann = (await client.Ask(request)).PlayerId;
        Service.Settings = Read($$"""{ "ShutOut": ["{{ann}}"] }""");
        // She signed in before she was shut out, and is refused all the same.
        Assert.False((await client.Send(new GetInventory())).IsSuccess);
        Assert.Equal(BackendErrorCode.ShutOut, (await client.Send(request)).Error?.Code);
        // An empty object brings back the defaults, under which she isn't shut out; her account
        // has been kept meanwhile.
        Service.Settings = Read("{}");
        Assert.Equal(ann, (await client.Ask(request)).PlayerId);
    }

    [Theory]
    [InlineData("{\n\"StartSett\": {} }", "line 2: there is no setting StartSett.")]
    [InlineData("""{ "PromoCodes": [{ "Code": "CLUB-NIGHT" }] }""", "PromoCodes[0] lacks 'Rewards'.")]
    [InlineData("""{ "ShutOut": [null] }""", "null")]
    [InlineData("""{ "ShutOut": ["Ann"] }""", "Ann")]
    [InlineData("""{ "StartSet": { "pearls": 3 } }""", "pearls")]
    [InlineData("""{ "SignUpsPerDay": "many" }""", "SignUpsPerDay")]
    [InlineData("""{ "Coupons": [{ "Code": "A", "Items": ["pearl"] }] }""", "pearl")]
    [InlineData("""{ "RoomServers": { "moon": "https://moon.example.org" } }""", "moon")]
    [InlineData("""{ "PortraitHosts": ["https://faces.example.org/"] }""", "faces")]
    [InlineData("""{ "Limits": { "CallsAtOnce": 0 } }""", "CallsAtOnce")]
    [InlineData("""{ "SignUpsPerDay": 100""", "bracket")]
    [InlineData("", "empty")]
    public void A_file_that_makes_no_sense_is_refused_with_a_reason(string text, string reason) =>
        Assert.Contains(reason, Assert.Throws<IOException>(() => Read(text)).Message);

    static ServerSettings Read(string text)
    {
        var file = Path.GetTempFileName();
        try
        {
            File.WriteAllText(file, text);
            return ServerSettings.Read(file);
        }
        finally
        {
            File.Delete(file);
        }
    }
}
