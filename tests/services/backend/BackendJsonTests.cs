/*
 * Guards the JSON form of what is stored and sent. One test reads stored text into its type,
 * writes it again and compares the two; the other checks that BackendJson.Read refuses incomplete
 * or misspelt input instead of filling in defaults.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public sealed class BackendJsonTests
{
    /// <summary>Players' stores are full of these. Whoever renames a member needs a <c>JsonPropertyName</c>.</summary>
    [Theory]
    [InlineData(
        typeof(Mail),
        """
            {"header":"h","text":"t","textReplacements":["1"],"items":{"chips":5},"imageUrl":null,"sender":"a","id":"1","read":true,
             "expirationDate":"2030-01-02T03:04:05Z"}
            """
    )]
    [InlineData(
        typeof(RecentGame),
        """
            {"roomId":"r","gameStartTime":1,"gameFinishTime":null,"gameStartInfo":{"gameSettings":{"TimeMode":"QuickGame","ModeTwoWithTwo":false,
             "ModeWithGadgets":"NoGadgets","ModeTournament":false,"ModeLeague":true},"bet":{"Currency":"ch","Amount":300},"players":["a"]},
             "gameFinishData":{"Winners":[]},"gameStatus":"win"}
            """
    )]
    [InlineData(
        typeof(GameInfo),
        """
            {"gameSettings":{"TimeMode":"QuickGame","ModeTwoWithTwo":true,"ModeWithGadgets":true,"ModeTournament":false,"ModeLeague":false},
             "bet":{"currency":"ch","amount":300,"available":true,"isForHonour":false}}
            """
    )]
    [InlineData(typeof(RegionTag), """{"Tag":"euSelected"}""")]
    public void What_was_stored_is_read_whole(Type type, string stored)
    {
        // The loop goes over the stored names, so a member that is newly written does no harm,
        // while one that is lost or renamed fails. A stored null, such as imageUrl, also passes if
        // the member isn't written at all, since both sides are then null. The order of members
        // doesn't count.
        var written = JsonNode.Parse(BackendJson.Write(JsonSerializer.Deserialize(stored, type, BackendJson.Options)!))!;
        foreach (var (name, value) in JsonNode.Parse(stored)!.AsObject())
            Assert.True(JsonNode.DeepEquals(value, written[name]), $"{name}: {value} became {written[name]}");
    }

    [Theory]
    [InlineData("""{"playerId":"a","isAccepted":true}""", true)]
    [InlineData("""{"PlayerId":"a","isAccepted":true}""", false)]
    [InlineData("""{"playerId":null,"isAccepted":true}""", false)]
    [InlineData("""{"playerId":"a"}""", false)]
    public void What_is_missing_or_misspelt_isnt_made_up(string json, bool isRead)
    {
        // Names are matched by case, so "PlayerId" leaves playerId missing. A null for the id and
        // an absent isAccepted are refused too, the latter without turning into false.
        if (isRead)
            Assert.Equal(new FriendResponse("a", true), BackendJson.Read<FriendResponse>(json));
        else
            Assert.Throws<JsonException>(() => BackendJson.Read<FriendResponse>(json));
    }
}
