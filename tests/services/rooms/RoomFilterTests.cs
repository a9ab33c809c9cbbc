/*
 * Checks which rooms a filter lets a guest into, by running it against a lobby in which a host has
 * opened one room. Host and guest share one InMemoryRooms, and the guest's random join ends in a
 * seat, in NoMatch, or in InvalidRequest for a filter that makes no sense. The room has to stand
 * before the guest asks.
 */
namespace Mercavia.Services.Tests;

/// <summary>Filters as the game writes them, tried through a lobby with one room.</summary>
public class RoomFilterTests
{
    [Theory]
    [InlineData("", true)]
    [InlineData("C0 < 2 AND C2 = \"+mode\"", true)]
    [InlineData("C0 < 1", false)]
    [InlineData("C0 = 1 and C3 == 'ClassicMap'", true)]
    [InlineData("C6 NOT LIKE \"%ANN%\"", false)]
    [InlineData("C6 NOT LIKE \"%CAT%\" AND C6 NOT LIKE \"%DAN%\"", true)]
    [InlineData("C6 LIKE '%ANN%'", true)]
    [InlineData("C6 LIKE '%AN%'", false)] // nobody's id
    [InlineData("C6 LIKE '%CAT%' OR C0 = 1", false)]
    [InlineData("C6<>''", true)]
    [InlineData("(C8 = True OR (C4 == \"Any\" OR C4 == \"Any.Any\"))", true)]
    [InlineData("C8 = False OR C4 == \"Any\" AND C0 < 1", false)]
    [InlineData("C7 = 1", false)] // not listed
    [InlineData("C7 <> 1", false)]
    [InlineData("C5 NOT LIKE \"%ANN%\"", false)] // missing
    [InlineData("C1 < 5", false)]
    [InlineData("C0 <", null)]
    [InlineData("C0 < 2)", null)]
    [InlineData("C1 = \"open", null)]
    [InlineData("C1 LIKE \"%a%\"", null)]
    [InlineData("1; drop table rooms", null)]
    public async Task A_filter_passes_refuses_or_makes_no_sense(string filter, bool? expected)
    {
        var rooms = new InMemoryRooms();
        using var host = rooms.CreateClient("ANN");
        using var guest = rooms.CreateClient("GUEST");
        foreach (var client in new[] { host, guest })
        {
            client.Connect("eu", "1");
            for (var i = 0; i < 3; i++)
                client.Pump();
        }
        var properties = new Dictionary<string, object?>
        {
            ["C0"] = 1,
            ["C2"] = "+mode",
            ["C3"] = "ClassicMap",
            ["C4"] = "Steam_mac",
            ["C6"] = "ANN",
            ["C7"] = 1,
            ["C8"] = true,
        };
        // C7 is set but left out of the listed keys, and C1 and C5 aren't set at all. A condition
        // on such a key fails whichever way it is put: C7 = 1 and C7 <> 1 both find nothing,
        // although C7 is 1.
        _ = host.CreateRoom("room", "lobby", new RoomOptions(4, properties, ["C0", "C2", "C3", "C4", "C6", "C8"]));
        // The guest's pump takes in the answer, so the task is kept and awaited after it.
        var refusal = guest.JoinRandomRoom("lobby", filter);
        guest.Pump();
        Assert.Equal(
            expected == true ? null
                : expected == false ? RoomRefusal.NoMatch
                : RoomRefusal.InvalidRequest,
            await refusal
        );
        Assert.Equal(expected == true, guest.State == RoomClientState.InRoom);
    }
}
