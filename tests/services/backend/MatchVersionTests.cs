/*
 * Checks what makes two builds of the game differ in version, and which words an old game and the
 * service exchange to find that out. The first test changes one spot of the source in Code and
 * compares what MatchVersionGenerator.Describe returns for both texts. The second signs in, logs
 * in and reads title data from a BackendService whose version comes from the nested Matches.
 */
using System.Text.Json.Nodes;
using Mercavia.Generator;

namespace Mercavia.Services.Tests;

public sealed class MatchVersionTests
{
    const string Code = """
        /// <summary>What a pawn costs.</summary>
        public sealed record Pawn(string Id, int Price = 3) { public int Half => Price / 2; }

        static class Pawns
        {
            [CloudFunction("sellPawn")]
            static Pawn Sell(BackendCall call, string id) => new(id, 4);
        }
        """;

    /// <param name="isOther">Whether who has the one can't play with who has the other; then whether the form alone says so.</param>
    [Theory]
    [InlineData("costs", "is worth", false, false)]
    [InlineData("\n", "\r\n    ", false, false)]
    [InlineData("4", "5", true, false)]
    [InlineData("/ 2", "/ 3", true, false)]
    [InlineData("string id", "int id", true, true)]
    [InlineData("int Price", "long Price", true, true)]
    public void Only_what_both_sides_must_have_in_common_makes_another_version(string before, string after, bool isOther, bool isOtherForm)
    {
        // Both texts are described with the same isForm, so a difference can come from the
        // replacement alone. Changing the price 4 to 5 inside Sell alters the full description but
        // leaves the form as it was.
        bool Differs(bool isForm) =>
            MatchVersionGenerator.Describe(Code, isForm) != MatchVersionGenerator.Describe(Code.Replace(before, after), isForm);
        Assert.Equal((isOther, isOtherForm), (Differs(isForm: false), Differs(isForm: true)));
    }

    /// <summary>These words never change: without them players with an older game would read that something went wrong, and no more.</summary>
    [Fact]
    public void A_game_of_any_age_signs_in_and_hears_whether_it_fits()
    {
        using var service = new BackendService(matches: new Matches("12345678"));
        string? ticket = null;
        // Ask reads the captured ticket at the time of the call: the first two requests go out
        // with null, the later ones with the ticket that sign-in has returned.
        JsonNode Ask(string operation, string body) =>
            JsonNode.Parse(service.Handle(new BackendMessage(operation, body, ticket)))!["Value"]!;
        var user = Ask("GetPlatformUser", """{"DeviceSecret":"0123456789abcdef0123456789abcdef"}""");
        ticket = (string?)Ask("SignInWithPlatform", $$"""{"Code":"{{user["Code"]}}","CreateAccount":true}""")["Ticket"];
        var session = Ask("RunFunction", """{"Name":"login","Argument":"{}"}""");
        Assert.Contains("sessionKey", (string?)JsonNode.Parse((string)session["Result"]!)!["resultJSON"]);
        var told = Ask("GetTitleData", """{"Keys":["Version[3]","MatchVersion"]}""");
        // The value is itself JSON text, so the quotes belong to it.
        Assert.Equal("\"12345678\"", (string?)told["MatchVersion"]);
        Assert.Equal("1.1", (string?)JsonNode.Parse((string)told["Version[3]"]!)!["default"]!["minimal"]);
    }

    sealed class Matches(string version) : IMatches
    {
        public string Version => version;

        public NotedMatch? Find(string playerId) => null;

        public MatchResult? Judge(string id, string playerId) => null;
    }
}
